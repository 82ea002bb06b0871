/*
 * Draws headlines as a card of outside links, each with a title and, unless it is empty, a line
 * about it. The link is also the list key, so no two items should share one.
 */
import { OutsideLink } from '../core/ui/OutsideLink';
import styles from './NewsList.module.css';

export interface Headline {
  title: string;
  link: string;
  /** Where and when it was published. */
  about: string;
}

/** Headlines that lead to their stories. */
export function NewsList({ items, label }: { items: readonly Headline[]; label?: string }) {
  return (
    <ul class={`card ${styles.news}`} aria-label={label}>
      {items.map(({ title, link, about }) => (
        <li key={link}>
          <OutsideLink href={link}>
            <b dir="auto">{title}</b>
            {about && <span>{about}</span>}
          </OutsideLink>
        </li>
      ))}
    </ul>
  );
}
