import type { SquadPlayer } from '../../domain/clubs/squads';
import { FactList } from '../squad/FactList';
import { isPresent } from '../squad/fantasyStats';
import { playerFacts } from '../squad/playerFacts';
import styles from './Overview.module.css';

/** The back of the collector's card. */
export function Overview({ player }: { player: SquadPlayer }) {
  const { shirtNumber } = player;
  const shirt = isPresent(shirtNumber) ? `#${shirtNumber}` : null;
  return <FactList class={styles.facts} facts={[...playerFacts(player), ['Shirt', shirt]]} />;
}
