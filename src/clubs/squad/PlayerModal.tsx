/*
 * Shows one player in a dialog: a head with photo, position and club, and below it the section
 * that the tabs have chosen. The services that the caller passes decide which tabs exist and which
 * tools the Stats section offers. PlayerModal keeps the chosen section and hands all its props to
 * Stats, which hands them on to Season.
 */
import { useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import type { Services } from '../../core/services';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { Dialog } from '../../core/ui/Dialog';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { FplStats } from '../../domain/clubs/footballRecords';
import type { SeasonSum } from '../../domain/clubs/seasonSum';
import { positionGroup, type SquadPlayer } from '../../domain/clubs/squads';
import { TeamLink } from '../../football/TeamLink';
import { RoomTabStrip } from '../../match/RoomTabStrip';
import { FollowPlayerButton } from '../players/FollowPlayerButton';
import { PlayerFans } from '../players/PlayerFans';
import { FactList } from './FactList';
import { fantasyTiles, isPresent, scorerTiles } from './fantasyStats';
import { PhotoReport } from './PhotoReport';
import styles from './PlayerModal.module.css';
import { PlayerNews } from './PlayerNews';
import { playerFacts } from './playerFacts';
import { POSITION_BADGES } from './positions';
import { StatTiles } from './StatTiles';

/**
 * Behind a dynamic import, so this module does not pull the editor's code in with its own imports.
 * Stats renders it only for somebody who may edit.
 */
const PlayerPhotoEditor = lazyPage(
  async () => (await import('../../photos/PlayerPhotoEditor')).PlayerPhotoEditor,
);

export interface SquadClub {
  id: number | string;
  name: string;
  crest?: string;
}

/** What the squad's screens need; null where the caller has none. */
export interface SquadServices {
  /**
   * Null takes the News tab away. In SquadView it also makes players open in the window and not on
   * a page.
   */
  matchesRepo: Pick<Services['matches'], 'fetchPlayerNews'> | null;
  social: Services['social'] | null;
  photoFlags: Services['photoFlags'] | null;
  playerPhotos: Services['playerPhotos'] | null;
  /** Who is signed in. */
  me: string | null;
  /** Whether this person may change players' pictures. */
  canEdit: boolean;
}

interface Props extends SquadServices {
  player: SquadPlayer;
  club: SquadClub | null;
  /** The player's row among the league's scorers. */
  st?: SeasonSum;
  fpl?: FplStats;
  onClose(): void;
  /**
   * Called when the editor is done, so that the caller can load the pictures again and pass a
   * fresh player.
   */
  onPhotoChanged(): void;
}

type Section = 'stats' | 'news' | 'fans';

/**
 * The fantasy figures win over the scorers' row: a player with both gets only the fantasy tiles,
 * with their news line if there is one. With st alone the scorer tiles show, and with neither a
 * sentence says why there are no figures.
 */
function Season({ player, st, fpl }: Pick<Props, 'player' | 'st' | 'fpl'>) {
  if (fpl) {
    return (
      <section aria-label="Premier League stats">
        <h3>Premier League season</h3>
        <StatTiles tiles={fantasyTiles(fpl, player.position)} />
        {fpl.news && <p class={styles.note}>{fpl.news}</p>}
      </section>
    );
  }
  if (!st) return <p class="muted">Season stats are shown for each league's top scorers.</p>;
  return <StatTiles tiles={scorerTiles(st)} />;
}

function Stats(props: Props) {
  // The editor needs canEdit, playerPhotos and me together, while the report needs only photoFlags
  // and me. An editor can therefore see both, and a visitor who is not signed in sees neither.
  const { player, club, photoFlags, playerPhotos, me, canEdit, onPhotoChanged } = props;
  return (
    <>
      <Season {...props} />
      <FactList class={styles.facts} facts={playerFacts(player)} />
      {canEdit && playerPhotos && me && (
        <PlayerPhotoEditor
          player={player}
          playerPhotos={playerPhotos}
          me={me}
          onDone={onPhotoChanged}
        />
      )}
      {photoFlags && me && (
        <PhotoReport photoFlags={photoFlags} me={me} player={player} club={club?.name} />
      )}
    </>
  );
}

/** A player in a window, where there is no page to open. */
export function PlayerModal(props: Props) {
  const { matchesRepo, social, player, club, onClose, me } = props;
  // Stats is the one section that needs no service, so it is the start. News and fans are reached
  // only through their tabs, which exist only with their services; the non-null marks on
  // matchesRepo and fans further down rely on that.
  const [section, open] = useState<Section>('stats');
  const { name, photo, shirtNumber, position } = player;
  // One check for both the follow button and the fans section: either all three values are there
  // or the object is null.
  const fans = social && me ? { social, me, player } : null;
  // With matchesRepo set and social null this gives Stats and News. With both null only Stats is
  // left, and the strip is not drawn for a single tab.
  const tabs: (readonly [Section, string])[] = [
    ['stats', 'Stats'],
    ...(matchesRepo ? [['news', '📰 News'] as const] : []),
    ...(fans ? [['fans', 'Fans'] as const] : []),
  ];
  return (
    <Dialog title="Player details" hideTitle class={styles.modal} onClose={onClose}>
      <div class={styles.head}>
        <PlayerPhoto src={photo} name={name} size={104} />
        <div>
          <h2>{name}</h2>
          <p>
            <span class="pill">{POSITION_BADGES[positionGroup(position)]}</span>
            {isPresent(shirtNumber) && <span class="pill">{`#${shirtNumber}`}</span>}
          </p>
          {club && (
            <TeamLink id={club.id} onGo={onClose} className={styles.club}>
              <ClubBadge src={club.crest} id={club.id} name={club.name} mute size={22} />
              {club.name}
            </TeamLink>
          )}
        </div>
      </div>
      {fans && <FollowPlayerButton {...fans} club={club} />}
      {tabs.length > 1 && (
        <RoomTabStrip<Section> tabs={tabs} tab={section} onPick={open} label="Player sections" />
      )}
      <div class={styles.section}>
        {section === 'stats' && <Stats {...props} />}
        {section === 'news' && (
          <PlayerNews matchesRepo={matchesRepo!} player={player} club={club} />
        )}
        {section === 'fans' && <PlayerFans {...fans!} />}
      </div>
    </Dialog>
  );
}
