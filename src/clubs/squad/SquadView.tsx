/*
 * Shows a club's squad as cards by line or as a pitch with a key eleven, and opens the player who
 * is picked. SquadView holds the mode, the search and the picked id, and gives Cards and Pitch the
 * same players, figures and onPick. The players come from useSquadPhotos and not straight from the
 * squad prop, so a reload after a changed picture reaches the cards, the pitch and the open window
 * alike.
 */
import { useMemo, useState } from 'preact/hooks';
import { Chips } from '../../core/ui/Chips';
import { Notice } from '../../core/ui/Notice';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { SearchField } from '../../core/ui/SearchField';
import { turnTabs } from '../../core/ui/turnTabs';
import { useVisitState } from '../../core/ui/useVisitState';
import type { FplStats } from '../../domain/clubs/footballRecords';
import type { SeasonSum } from '../../domain/clubs/seasonSum';
import {
  bestEleven,
  positionGroup,
  type SquadPlayer,
  squadByLine,
} from '../../domain/clubs/squads';
import { clubColorVars } from '../../football/clubColor';
import { playerRoute } from '../players/playerRoute';
import { growFace } from './growFace';
import { KeyEleven } from './KeyEleven';
import { PlayerModal, type SquadClub, type SquadServices } from './PlayerModal';
import { POSITION_BADGES, POSITION_CHIPS, type PositionChip } from './positions';
import { type OnPick, SquadCard } from './SquadCard';
import styles from './SquadView.module.css';
import { useSquadPhotos } from './useSquadPhotos';

/**
 * Mode is derived from these pairs, so a new entry widens the type and adds a tab. It also needs a
 * branch in SquadView, where whatever is not 'grid' shows the pitch.
 */
const MODES = [
  ['grid', 'Cards'],
  ['pitch', 'Pitch'],
] as const;
type Mode = (typeof MODES)[number][0];

interface Props extends SquadServices {
  squad: readonly SquadPlayer[];
  club: SquadClub | null;
  color: string;
  initialMode?: Mode;
  /**
   * A Map compares keys by type too, so the ids must be of the same type as the players' ids: 7
   * does not find "7". In the fpl record both read the same entry.
   */
  stats: ReadonlyMap<number | string, SeasonSum> | null;
  fpl: Readonly<Record<string, FplStats>> | null;
  /** Whether players open on pages of their own. */
  openPage?: boolean;
}

type Figures = Pick<Props, 'stats' | 'fpl'>;

/**
 * Takes the search first and returns the test for filter. An empty search, or one of spaces only,
 * is part of every name and so keeps all players.
 */
const isNamed =
  (search: string) =>
  ({ name }: SquadPlayer): boolean =>
    name.toLowerCase().includes(search.trim().toLowerCase());

interface CardsProps extends Figures {
  players: readonly SquadPlayer[];
  search: string;
  crest?: string;
  onPick: OnPick;
}

function Cards({ players, search, stats, fpl, crest, onPick }: CardsProps) {
  // Cards is unmounted while the pitch shows, so plain component state would fall back to ALL at
  // each switch.
  const [chip, chooseChip] = useVisitState<PositionChip>('line', 'ALL');
  // Empty lines are dropped last, because the search can empty a line that the chip let through.
  // The count in a heading is therefore the number of matches: Forwards with "saka" gives one line
  // with 1, Goalkeepers with "saka" gives none and the notice appears.
  const lines = squadByLine(players)
    .filter(({ key }) => chip === 'ALL' || chip === key)
    .map(line => ({ ...line, players: line.players.filter(isNamed(search)) }))
    .filter(line => line.players.length);
  return (
    <>
      <Chips label="Position filter" options={POSITION_CHIPS} value={chip} onChoose={chooseChip} />
      {!lines.length && <Notice text="No players match." />}
      {lines.map(line => (
        <section key={line.key} class={styles.line}>
          <h3>
            {line.label} <small>{line.players.length}</small>
          </h3>
          <ul>
            {line.players.map((player, index) => (
              <li key={player.id}>
                <SquadCard
                  player={player}
                  index={index}
                  onPick={onPick}
                  st={stats?.get(player.id)}
                  fpl={fpl?.[player.id]}
                  crest={crest}
                />
              </li>
            ))}
          </ul>
        </section>
      ))}
    </>
  );
}

interface PitchProps extends Figures {
  players: readonly SquadPlayer[];
  search: string;
  onPick: OnPick;
}

function Pitch({ players, search, stats, fpl, onPick }: PitchProps) {
  // The search is not among the inputs, so typing neither changes the eleven nor works it out
  // again. The stats go in as a small object whose get passes through scorerOf; null stays null.
  const { lines, rest } = useMemo(
    () => bestEleven(players, { fpl, stats: stats && { get: id => scorerOf(stats, id) } }),
    [players, fpl, stats],
  );
  // Only the players outside the eleven are searched. When none of them match, their whole section
  // goes.
  const others = rest.filter(isNamed(search));
  return (
    <div class={styles.pitch}>
      <KeyEleven lines={lines} onPick={onPick} />
      <div>
        <p class="muted small">
          Key XI (4-3-3) built from this season's minutes, goals and assists. It is not an official
          line-up.
        </p>
        {others.length > 0 && (
          <section class={styles.rest}>
            <h3>
              Rest of the squad <small>{others.length}</small>
            </h3>
            <ul>
              {others.map(player => (
                <li key={player.id}>
                  <button
                    type="button"
                    onClick={({ currentTarget }) =>
                      onPick(player, currentTarget.querySelector('.player-photo'))
                    }
                  >
                    <span aria-hidden="true">
                      <PlayerPhoto src={player.photo} name={player.name} size={40} />
                    </span>
                    {player.name}
                    <small>{POSITION_BADGES[positionGroup(player.position)]}</small>
                  </button>
                </li>
              ))}
            </ul>
          </section>
        )}
      </div>
    </div>
  );
}

/**
 * An id without a row gives two undefined figures instead of an error, and null assists become
 * undefined: 5 goals with null assists turn into 5 and undefined.
 */
const scorerOf = (stats: NonNullable<Props['stats']>, id: number | string) => {
  const { goals, assists } = stats.get(id) ?? {};
  return { goals, assists: assists ?? undefined };
};

/** A club's players, as cards or on the pitch. */
export function SquadView(props: Props) {
  const { squad, club, color, initialMode = 'grid', stats, fpl, openPage = true } = props;
  const { matchesRepo, playerPhotos } = props;
  const { players, reload } = useSquadPhotos(playerPhotos, squad, fpl);
  // The initial mode is only the starting value; after that the tabs decide.
  const [mode, showMode] = useVisitState<Mode>('squadMode', initialMode);
  const [search, setSearch] = useVisitState('search', '');
  // Keeps the id and not the player, so each render finds the newest object and an open window
  // gets the new picture after a reload. If the id is no longer in the list, the window goes away.
  const [pickedId, pick] = useState<number | string | null>(null);
  const picked = players.find(({ id }) => id === pickedId);

  const onPick: OnPick = (player, face) => {
    // The window is used when pages are switched off, when there is no matchesRepo, or when the
    // club has no id to build the route from.
    if (!openPage || !matchesRepo || !club?.id) return pick(player.id);
    // The change of address is handed over as a callback, so growFace decides when it happens.
    growFace(face, () => {
      location.hash = `#/${playerRoute(club.id, player.id)}`;
    });
  };

  const shown = { players, search, stats, fpl, onPick };
  // In the window the spread must come before player, st and fpl: props.fpl is the record of the
  // whole squad and has to be replaced by this player's entry. The key gives each player a new
  // window, which starts at Stats again. Among the tabs only the chosen one is in the tab order;
  // turnTabs gets the key presses.
  return (
    <div style={clubColorVars(color)}>
      <div class={styles.tools}>
        <div class="segments" role="tablist" aria-label="View" onKeyDown={turnTabs}>
          {MODES.map(([id, label]) => (
            <button
              key={id}
              type="button"
              role="tab"
              class="seg-btn"
              aria-selected={id === mode}
              tabIndex={id === mode ? 0 : -1}
              onClick={() => showMode(id)}
            >
              {label}
            </button>
          ))}
        </div>
        <SearchField
          label="Search player"
          placeholder="Search player…"
          value={search}
          onType={setSearch}
        />
      </div>
      {mode === 'grid' ? <Cards {...shown} crest={club?.crest} /> : <Pitch {...shown} />}
      {picked && (
        <PlayerModal
          key={picked.id}
          {...props}
          player={picked}
          st={stats?.get(picked.id)}
          fpl={fpl?.[picked.id]}
          onClose={() => pick(null)}
          onPhotoChanged={reload}
        />
      )}
    </div>
  );
}
