import { useRef } from 'preact/hooks';
import { useNavIndicator } from '../core/ui/navIndicator';
import type { NavEntry } from '../domain/app/navGroups';
import { NavIcon } from './NavIcon';

interface Props {
  items: readonly NavEntry[];
  /** The page that is open. */
  current: string;
  layoutKey: string;
  onSame(): void;
}

/** The navigation of phones, within a thumb's reach. */
export function BottomBar({ items, current, layoutKey, onSame }: Props) {
  const bar = useRef<HTMLElement>(null);
  useNavIndicator(bar, layoutKey);
  return (
    <nav class="bottom-bar" aria-label="Primary" ref={bar}>
      {items.map(({ id, label, icon, target, active }) => (
        <a
          key={id}
          class={`bn-item ${active ? 'active' : ''}`}
          href={`#/${target}`}
          aria-current={active ? 'page' : undefined}
          onClick={target === current ? onSame : undefined}
        >
          <NavIcon id={id} icon={icon} />
          <span>{label}</span>
        </a>
      ))}
    </nav>
  );
}
