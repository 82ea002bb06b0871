/*
 * Lists the players of one league by club and lets an editor fix their pictures in place. Tier,
 * league, filter and search text narrow the loaded data step by step to the clubs and players
 * drawn. Every fix reloads the league, which changes the players' states, so the component
 * remembers the players touched and exempts them from the filter. Otherwise a row would vanish
 * under the editor's hands as soon as its picture was right.
 */
import { useMemo, useState } from 'preact/hooks';
import { LeagueChips } from '../../../clubs/LeagueChips';
import { Chips } from '../../../core/ui/Chips';
import { Choice } from '../../../core/ui/Choice';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import { AllDone } from '../../../core/ui/DeskState';
import { LoadFailed } from '../../../core/ui/LoadFailed';
import { Notice } from '../../../core/ui/Notice';
import { SearchField } from '../../../core/ui/SearchField';
import { Skeleton } from '../../../core/ui/Skeleton';
import { visibleLeagues } from '../../../domain/match/leagues';
import { MoreBelow, useSteps } from '../../ui/MoreBelow';
import type { Say } from '../../ui/useAnswer';
import { useSharedPicture } from '../search/sharedPicture';
import { PlayerFixRow } from './PlayerFixRow';
import rows from './PlayerFixRow.module.css';
import { needsWork, TIERS, type Tier, tierOf } from './playerState';
import styles from './players.module.css';
import { type DeskServices, settleReports } from './settleReports';
import {
  inOrder,
  type LeagueClub,
  type StatedPlayer,
  type Touched,
  useLeaguePhotos,
} from './useLeaguePhotos';

export const PLAYER_FILTERS = [
  ['work', 'Needs work'],
  ['reported', 'Reported'],
  ['missing', 'Missing'],
  ['borrowed', 'Borrowed'],
  ['fixed', 'Fixed'],
  ['all', 'All'],
] as const;
type PlayerFilter = (typeof PLAYER_FILTERS)[number][0];

/** A search opens every club: this many are drawn at a time. */
const STEP = 3;

const TIER_TABS = TIERS.map(([key, label]) => [key, label] as const);

/**
 * Apart from "all" and "work", a filter key is compared with the state itself, so these keys must
 * be spelled like the states.
 */
const passes = (filter: PlayerFilter, { state }: StatedPlayer): boolean =>
  filter === 'all' || (filter === 'work' ? needsWork(state) : filter === state);

/**
 * The numbers are those of the whole club and don't follow the filter or the search. A club can
 * read "2 need work" while its open list shows one player.
 */
function ClubHead({
  club,
  isOpen,
  onToggle,
}: {
  club: LeagueClub;
  isOpen: boolean;
  onToggle(): void;
}) {
  const { id, name, crest, work, players } = club;
  return (
    <button type="button" class={styles.club} aria-expanded={isOpen} onClick={onToggle}>
      <span aria-hidden="true">
        <ClubBadge src={crest} id={id} name={name} size={38} />
      </span>
      <b>{name}</b>
      <span class="small muted">
        <span data-work={work ? '' : undefined}>{work ? `${work} need work` : 'all good'}</span>
        {` · ${players.length} players`}
      </span>
    </button>
  );
}

interface Props {
  services: DeskServices;
  me: string;
  say: Say;
}

/** The players of a league, club by club. */
export function LeaguePhotoBrowser({ services, me, say }: Props) {
  const [tier, setTier] = useState<Tier>('top');
  // Null stands for the first league of the tier, so a change of tier needs no league id.
  const [wanted, wantLeague] = useState<number | null>(null);
  const [filter, setFilter] = useState<PlayerFilter>('work');
  const [text, type] = useState('');
  // Id of the one club opened by hand, or empty for none.
  const [openClub, setOpenClub] = useState('');
  /** Players with a new picture stay in the list, whatever the filter. */
  const [changed, noteChange] = useState<Touched>(new Map());
  /** So do those being worked on, even if another editor has dealt with them in the meantime. */
  const [inHand, take] = useState<Touched>(new Map());
  // The callback switches to "All", because the player meant for a shared picture may need no work
  // and would be missing from the default filter.
  const { shared, forget } = useSharedPicture(() => setFilter('all'));

  const leagues = useMemo(
    () => visibleLeagues.filter(league => tierOf(league) === tier).map(({ id }) => id),
    [tier],
  );
  // Relies on each tier having at least one visible league.
  const leagueId = wanted ?? leagues[0]!;
  const { value: league, error, reload } = useLeaguePhotos(services, leagueId);

  // Where a player is in both maps, the state from changed wins, as the later entry for a key
  // replaces the earlier.
  const touched = useMemo(() => new Map([...inHand, ...changed]), [inHand, changed]);
  const query = text.trim().toLowerCase();
  // Touched players get past the filter but not past the search: a name that doesn't contain the
  // query hides them too.
  const listed = ({ players }: LeagueClub): StatedPlayer[] =>
    players.filter(
      one =>
        (touched.has(String(one.player.id)) || passes(filter, one)) &&
        one.player.name.toLowerCase().includes(query),
    );
  const ordered = useMemo(() => inOrder(league?.clubs ?? [], touched), [league, touched]);
  // Clubs without a listed player are dropped only while a narrowing filter is on and nothing is
  // searched. Otherwise they stay and move to the end. The sort is stable, so clubs with 0, 2, 0
  // and 1 listed players come out as 2, 1, 0, 0, each pair in its former order.
  const clubs = ordered
    .map(club => ({ club, players: listed(club) }))
    .filter(({ players }) => players.length || query || filter === 'all')
    // Clubs with players that match come first.
    .sort((a, b) => Number(!a.players.length) - Number(!b.players.length));
  const [opened, openMore] = useSteps(STEP, `${leagueId} ${filter} ${query}`);
  // Without a search the clubs are mostly closed heads, so all are drawn. A search opens them with
  // all their rows, which is why only then the number is limited.
  const drawn = query ? clubs.slice(0, opened) : clubs;

  return (
    <section class={styles.browser} aria-label="Players by league">
      <Choice
        label="Leagues"
        options={TIER_TABS}
        value={tier}
        onChoose={next => {
          // The league and the open club belong to the former tier, so both are reset along with
          // it.
          setTier(next);
          wantLeague(null);
          setOpenClub('');
        }}
      />
      <LeagueChips
        key={tier}
        only={leagues}
        value={leagueId}
        onChange={id => {
          wantLeague(id);
          setOpenClub('');
        }}
      />
      <Chips label="Photos" options={PLAYER_FILTERS} value={filter} onChoose={setFilter} />
      {shared && (
        <div class={`card ${styles.shared}`} role="status">
          <b>Picture received.</b>
          <span>Search the player below, press Fix, then "Use the shared picture".</span>
          <button type="button" class="link-btn" onClick={forget}>
            Discard it
          </button>
        </div>
      )}
      <SearchField
        label="Search a player"
        placeholder="Search a player in this league"
        value={text}
        onType={type}
      />
      {!league &&
        (error ? (
          <LoadFailed text="Could not load this league." onRetry={reload} />
        ) : (
          <Skeleton blocks={[64, 64, 64, 64, 64]} label="Loading the squads" />
        ))}
      {league && !league.clubs.length && (
        <Notice icon="🏟️" text="No clubs loaded for this league yet." />
      )}
      {league && league.clubs.length > 0 && !clubs.length && (
        <AllDone text="Nothing in this filter." />
      )}
      {drawn.map(({ club, players }) => {
        // During a search every drawn club is open. Pressing a head then closes nothing, but notes
        // that club as the one to stay open once the search is cleared.
        const isOpen = query !== '' || club.id === openClub;
        return (
          <section key={club.id} aria-label={club.name}>
            <ClubHead
              club={club}
              isOpen={isOpen}
              onToggle={() => setOpenClub(club.id === openClub && !query ? '' : club.id)}
            />
            {isOpen && !players.length && <p class="muted">Nothing in this filter.</p>}
            {isOpen && (
              <ul class={rows.rows}>
                {players.map(({ player, state }) => (
                  <PlayerFixRow
                    key={player.id}
                    p={player}
                    st={state}
                    report={league!.reports.get(String(player.id))}
                    services={services}
                    me={me}
                    say={say}
                    wrapped={settleReports(services, league!.reports, me)}
                    onChanged={id => {
                      // Takes the state from before the first touch, if there is one, rather than
                      // the present state.
                      const first = touched.get(String(id)) ?? state;
                      // Older entries are spread last and so win over the new one. A player noted
                      // as "missing" who is changed again when already "fixed" remains noted as
                      // "missing".
                      noteChange(before => new Map([[String(id), first], ...before]));
                      // The player has been noted before this, so the new state that the reload
                      // brings can't filter the row away.
                      reload();
                    }}
                    onWork={isAtWork =>
                      take(before => {
                        // The player's old entry is always removed first. When work begins it is
                        // added again with the present state; when work ends it stays out, and
                        // only an entry in changed still holds the row.
                        const others = [...before].filter(([id]) => id !== String(player.id));
                        return new Map(isAtWork ? [...others, [String(player.id), state]] : others);
                      })
                    }
                    onKeep={async report => {
                      // A failure is swallowed here, so the reload follows in either case and the
                      // list shows what is stored now.
                      await services.photoFlags.resolve(me, report, 'keep').catch(() => {});
                      reload();
                    }}
                    shared={shared}
                    onSharedUsed={forget}
                  />
                ))}
              </ul>
            )}
          </section>
        );
      })}
      {drawn.length < clubs.length && <MoreBelow key={`${opened} ${query}`} onNear={openMore} />}
    </section>
  );
}
