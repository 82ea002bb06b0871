import styles from './NewsList.module.css';

export interface Headline {
  title: string;
  link: string;
  /** Where and when it stood. */
  about: string;
}

/** Headlines that lead to their stories. */
export function NewsList({ items, label }: { items: readonly Headline[]; label?: string }) {
  return (
    <ul class={`card ${styles.news}`} aria-label={label}>
      {items.map(({ title, link, about }) => (
        <li key={link}>
          <a
            href={link}
            target="_blank"
            rel="noopener noreferrer nofollow"
            referrerPolicy="no-referrer"
          >
            <b dir="auto">{title}</b>
            {about && <span>{about}</span>}
          </a>
        </li>
      ))}
    </ul>
  );
}
