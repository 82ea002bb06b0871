import { ageOf, type SquadPlayer } from '../../domain/squads';
import { isPresent } from '../squad/fantasyStats';
import styles from './Overview.module.css';

/** The back of the collector's card: who he is, in a few words. */
export function Overview({ player }: { player: SquadPlayer }) {
  const { position, nationality, dateOfBirth, shirtNumber } = player;
  const age = ageOf(dateOfBirth);
  const facts = [
    ['Position', position],
    ['Nationality', nationality],
    ['Age', age === null ? null : `${age} years`],
    ['Born', dateOfBirth],
    ['Shirt', isPresent(shirtNumber) ? `#${shirtNumber}` : null],
  ] as const;
  return (
    <dl class={styles.facts}>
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
