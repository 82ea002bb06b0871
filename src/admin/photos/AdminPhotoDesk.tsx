/*
 * Switches between two ways of repairing player pictures: by player, or for the stars on match
 * cards. The players part stays mounted and is merely hidden, while the stars part is created anew
 * each time its tab is opened. The search and the league browser report through one shared answer,
 * shown in the dock beside them.
 */
import { useState } from 'preact/hooks';
import type { PageProps } from '../../core/pageProps';
import { Choice } from '../../core/ui/Choice';
import { OWNER_NAME } from '../../domain/people/owner';
import { Dock } from '../ui/Dock';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminPhotoDesk.module.css';
import { LeaguePhotoBrowser } from './players/LeaguePhotoBrowser';
import { PlayerSearch } from './players/PlayerSearch';
import { StarPhotosTab } from './stars/StarPhotosTab';

export * from './players/playerState';

/**
 * The constant keys give the tab state its type, so a new entry here also needs its own part
 * below.
 */
const TABS = [
  ['players', 'All players'],
  ['stars', 'Match-card stars'],
] as const;

/**
 * The name is passed to all three parts as the person who is working.
 */
type Props = Pick<PageProps, 'services'> & { name?: string };

/** Where the pictures of players are put right for everybody. */
export default function AdminPhotoDesk({ services, name = OWNER_NAME }: Props) {
  const [tab, show] = useState<(typeof TABS)[number][0]>('players');
  const [answer, say] = useAnswer();
  return (
    <div class={styles.page}>
      <header class="page-head">
        <h1>Photo desk</h1>
        <p>
          Fix any player's picture. Reports from fans show first. Fixes show for everybody at once.
        </p>
      </header>
      <Choice label="Pictures of" options={TABS} value={tab} onChoose={show} />
      {tab === 'stars' && <StarPhotosTab services={services} name={name} />}
      {/* It keeps what was begun there. */}
      <div hidden={tab !== 'players'}>
        <PlayerSearch services={services} me={name} say={say} />
        <LeaguePhotoBrowser services={services} me={name} say={say} />
        <Dock answer={answer} />
      </div>
    </div>
  );
}
