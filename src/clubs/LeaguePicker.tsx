/*
 * Lets a person pick leagues and, if the caller passes matchesRepo, follow chosen clubs in a
 * league instead of the whole of it. The useChoice hook holds the draft and derives from it what
 * may be saved; the tiles and the modes only read that draft and call its functions. Saving hands
 * the caller the league ids, the clubs and the state at opening, so the caller can tell what the
 * person changed. The button stays off while a save runs, while no league is picked, and while a
 * league followed by club has no club.
 */
import { useState } from 'preact/hooks';
import { useHasSaveButton } from '../core/page/fillsScreen';
import type { Services } from '../core/services';
import { Choice } from '../core/ui/Choice';
import { Failure } from '../core/ui/Failure';
import { useBackCloses } from '../core/ui/useBackCloses';
import { counted } from '../domain/base/counted';
import { unlessFull } from '../domain/base/fullDisk';
import {
  LEAGUE_GROUPS,
  type League,
  leagueGroup,
  myLeagues,
  visibleLeagues,
} from '../domain/match/leagues';
import { fanTeamsFor } from '../domain/people/follows';
import type { UserRecord } from '../domain/people/user';
import { LeagueLogo } from '../football/LeagueLogo';
import './LeaguePicker.css';
import { toggled } from '../domain/base/toggled';
import { MyTeamPicker } from './MyTeamPicker';

const INTRO =
  'Pick the leagues and tournaments you want to predict. Their matches show in one list, in kick-off order. You can change this any time.';

/** League id -> chosen clubs. */
type ClubChoice = Readonly<Record<string, number[]>>;

/** The choice when the picker opened: another device may have changed it since. */
interface Before {
  leagues: number[];
  myTeams: Record<string, number[]>;
}

export interface LeaguePickerProps {
  /** Read once, when the picker opens. */
  user: Pick<UserRecord, 'leagues' | 'myTeams'>;
  /**
   * The result is awaited. A caller that returns its promise gets a failure shown in the picker;
   * one that returns nothing must report failures itself.
   */
  onSave(leagueIds: number[], myTeams: Record<string, number[]>, before: Before): unknown;
  onCancel?(): void;
  /** Chosen in advance for people without leagues, until they choose for themselves. */
  suggested?: readonly number[];
  /** Lets people follow clubs of their own in place of a whole league. */
  matchesRepo?: Pick<Services['matches'], 'fetchFixtures'>;
  intro?: string;
}

/**
 * Zero doubles as the hint on the disabled button; 2 gives "Save 2 leagues".
 */
const saveText = (count: number): string => {
  if (!count) return 'Pick at least one';
  return `Save ${counted(count, 'league')}`;
};

/** The choice as the person sees it; none of it is stored yet. */
const useChoice = (user: LeaguePickerProps['user'], suggested: readonly number[] = []) => {
  // The initializer runs once and nothing sets this state again, so new props during editing
  // change neither the draft nor the state handed to onSave.
  const [before] = useState<Before>(() => ({
    leagues: myLeagues(user),
    // Clubs of a league that is paused can't be changed here.
    myTeams: fanTeamsFor(
      user.myTeams,
      visibleLeagues.map(({ id }) => id),
    ),
  }));
  // Undefined until the first toggle, which is different from an empty array: whoever switches
  // everything off gets an empty choice, not the suggestion again.
  const [touched, setPicked] = useState<readonly number[]>();
  // A toggle starts from this list, so with a suggested [2021], picking 2014 as well keeps both.
  // Stored leagues go before the suggestion.
  const picked = touched ?? (before.leagues.length ? before.leagues : suggested);
  // Clubs stay here when their league is dropped or switched to the whole league, so switching
  // back brings them up again. What is saved is chosenClubs, not this.
  const [clubs, setClubs] = useState<ClubChoice>(before.myTeams);
  // A league with stored clubs opens in club mode. Object keys are strings, so they become numbers
  // again, or includes would never find an id.
  const [withClubs, setWithClubs] = useState<readonly number[]>(() =>
    Object.keys(clubs).map(Number),
  );

  // In the order of the menu, not of the clicks. Ids that aren't visible drop out, so they don't
  // count for the save button either.
  const leagues = visibleLeagues.filter(({ id }) => picked.includes(id));
  const followsClubs = ({ id }: League): boolean => withClubs.includes(id);
  // Only clubs of leagues that are both picked and in club mode. The check for unfinished below
  // looks for a missing entry, and an empty array would pass as a choice there, so a league
  // without clubs must not have an entry here.
  const chosenClubs = fanTeamsFor(
    clubs,
    leagues.filter(followsClubs).map(({ id }) => id),
  );
  return {
    before,
    leagues,
    chosenClubs,
    clubs,
    followsClubs,
    /** To be followed through clubs, but none is chosen yet. */
    unfinished: leagues.filter(league => followsClubs(league) && !chosenClubs[league.id]),
    toggleLeague: ({ id }: League): void => setPicked(toggled(picked, id)),
    // The Set keeps an id from entering twice when the club mode is chosen again. Leaving the mode
    // doesn't touch the clubs themselves.
    followClubs: ({ id }: League, wanted: boolean): void =>
      setWithClubs(wanted ? [...new Set([...withClubs, id])] : withClubs.filter(it => it !== id)),
    chooseClubs: ({ id }: League, chosen: number[]): void => setClubs({ ...clubs, [id]: chosen }),
  };
};
type LeagueChoice = ReturnType<typeof useChoice>;

function LeagueGroups({ choice }: { choice: LeagueChoice }) {
  return (
    <>
      {LEAGUE_GROUPS.map(group => {
        // A group without visible leagues gets no fieldset, so no legend stands alone. The pressed
        // state compares league objects by identity, which works because choice.leagues is
        // filtered from the same visibleLeagues.
        const leagues = visibleLeagues.filter(league => leagueGroup(league) === group);
        if (!leagues.length) return null;
        return (
          <fieldset key={group} class="league-group">
            <legend class="kicker">{group}</legend>
            {leagues.map(league => (
              <button
                key={league.id}
                type="button"
                class="chip-btn league-tile"
                aria-pressed={choice.leagues.includes(league)}
                onClick={() => choice.toggleLeague(league)}
              >
                <LeagueLogo league={league} />
                <span>{league.name}</span>
              </button>
            ))}
          </fieldset>
        );
      })}
    </>
  );
}

/**
 * The values are the booleans that followClubs takes, so the choice needs no translation.
 */
const MODES = [
  [false, 'Whole league'],
  [true, 'My team'],
] as const;

interface ModeProps {
  league: League;
  choice: LeagueChoice;
  /**
   * Required here, since the modes are drawn only when the picker was given one.
   */
  matchesRepo: NonNullable<LeaguePickerProps['matchesRepo']>;
}

/** A whole league for points, or a few clubs for the fun of it. */
function LeagueMode({ league, choice, matchesRepo }: ModeProps) {
  const { id, name } = league;
  const isByClub = choice.followsClubs(league);
  return (
    <li class="league-mode">
      <b>{name}</b>
      <Choice
        label={`${name} mode`}
        options={MODES}
        value={isByClub}
        onChoose={byClub => choice.followClubs(league, byClub)}
      />
      {isByClub && (
        <MyTeamPicker
          matchesRepo={matchesRepo}
          leagueId={id}
          picked={choice.clubs[id] ?? []}
          onChange={clubs => choice.chooseClubs(league, clubs)}
        />
      )}
    </li>
  );
}

/** Chooses leagues and, where the caller wants it, clubs in them. The caller stores the choice. */
export function LeaguePicker(props: LeaguePickerProps) {
  const { user, onSave, onCancel, suggested, matchesRepo, intro = INTRO } = props;
  const choice = useChoice(user, suggested);
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  useHasSaveButton();
  useBackCloses(onCancel);
  const { leagues, unfinished } = choice;

  // Clears the last error before trying, so an old message doesn't stand beside a running save.
  const save = async (): Promise<void> => {
    setBusy(true);
    setError('');
    try {
      // Awaited inside the try, so a rejected promise lands in the catch just as a thrown error
      // does.
      await onSave(
        leagues.map(({ id }) => id),
        choice.chosenClubs,
        choice.before,
      );
    } catch (failure) {
      setError(unlessFull(failure, 'Could not save. Check your connection.'));
    }
    // Reached after success and failure alike: the draft is still there, and the person can press
    // the button again.
    setBusy(false);
  };

  return (
    <section class="card league-picker" aria-label="Choose your leagues">
      <h2>Choose your leagues</h2>
      <p class="muted">{intro}</p>
      <LeagueGroups choice={choice} />
      {matchesRepo && leagues.length > 0 && (
        <section class="league-modes" aria-label="How to follow each league">
          <h3>How to follow each league</h3>
          <p class="muted">
            For each league: predict the whole league (earns points), or just your own team (see if
            you were right, no points).
          </p>
          <ul>
            {leagues.map(league => (
              <LeagueMode
                key={league.id}
                league={league}
                choice={choice}
                matchesRepo={matchesRepo}
              />
            ))}
          </ul>
        </section>
      )}
      <footer class="league-picker-foot">
        {unfinished.length > 0 && (
          <p role="status">
            {`Pick a team for ${unfinished.map(({ name }) => name).join(', ')}, or switch it to Whole league.`}
          </p>
        )}
        <Failure text={error} />
        <button
          type="button"
          class="btn primary"
          disabled={isBusy || !leagues.length || unfinished.length > 0}
          onClick={save}
        >
          {saveText(leagues.length)}
        </button>
        {onCancel && (
          <button type="button" class="btn" onClick={onCancel}>
            Cancel
          </button>
        )}
      </footer>
    </section>
  );
}
