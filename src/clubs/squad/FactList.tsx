import { isPresent, type StatTile } from './fantasyStats';

interface Props {
  facts: readonly StatTile[];
  class?: string;
}

/** Names with their values. What is not known is left out. */
export function FactList({ facts, class: className }: Props) {
  return (
    <dl class={className}>
      {facts
        .filter(([, value]) => isPresent(value))
        .map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
    </dl>
  );
}
