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
    // biome-ignore lint/a11y/useSemanticElements: links are no fields.
    <div class={styles.links} role="group" aria-label={`${name} official links`}>
      {shown.map(([kind, label]) => (
        <a
          key={kind}
          href={links[kind]}
          target="_blank"
          rel="noopener noreferrer nofollow"
          referrerPolicy="no-referrer"
        >
          {label}
        </a>
      ))}
    </div>
  );
}
