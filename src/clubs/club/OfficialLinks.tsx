import { OutsideLink } from '../../core/ui/OutsideLink';
import styles from './OfficialLinks.module.css';

export const CLUB_LINKS = [
  ['website', 'Official site'],
  ['x', 'X'],
  ['instagram', 'Instagram'],
  ['facebook', 'Facebook'],
  ['youtube', 'YouTube'],
] as const;

interface Props {
  /** The club. */
  name: string;
  links?: Readonly<Record<string, string>>;
}

export function OfficialLinks({ name, links = {} }: Props) {
  const shown = CLUB_LINKS.filter(([kind]) => links[kind]);
  if (!shown.length) return null;
  return (
    // biome-ignore lint/a11y/useSemanticElements: links aren't form fields.
    <div class={styles.links} role="group" aria-label={`${name} official links`}>
      {shown.map(([kind, label]) => (
        <OutsideLink key={kind} href={links[kind]}>
          {label}
        </OutsideLink>
      ))}
    </div>
  );
}
