import { counted } from '../../domain/base/counted';
import styles from './StarRating.module.css';

const STARS = [1, 2, 3, 4, 5] as const;

interface Props {
  /** The mean of all ratings. */
  avg: number | null;
  /** How many there are; undefined while nobody knows. */
  count: number | undefined;
  /** The person's own. */
  mine: number | null;
  onRate(stars: number): void;
}

const told = (count: number | undefined): string => {
  if (count === undefined) return '\u00a0';
  return count ? counted(count, 'fan rating') : 'No ratings yet';
};

/** What fans think of a player, in stars, and the person's own say in it. */
export function StarRating({ avg, count, mine, onRate }: Props) {
  return (
    <section class={styles.rating} aria-label="Fan rating">
      <b>{avg ?? '–'}</b>
      <div>
        <fieldset aria-label="Your rating">
          {STARS.map(stars => (
            <button
              key={stars}
              type="button"
              aria-label={`Rate ${stars} out of 5`}
              aria-pressed={stars === mine}
              data-lit={stars <= (mine ?? 0) || undefined}
              style={{ '--place': stars }}
              onClick={() => onRate(stars)}
            >
              ★
            </button>
          ))}
        </fieldset>
        <p>{told(count)}</p>
      </div>
    </section>
  );
}
