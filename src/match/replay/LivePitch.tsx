/*
 * Draws the pitch with both clubs' names above it and, over it, the player of the latest event.
 * The kind of event picks the mark's colour and lastActionSpot its place, in percent of the pitch.
 * Without an event or a spot the pitch stays empty.
 */
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { Match, TeamRef } from '../../domain/match/match';
import styles from './LivePitch.module.css';
import { lastActionSpot } from './lastActionSpot';
import { PitchField } from './pitch/PitchField';
import type { ReplayItem } from './storyboard';

const GOAL = '#00e676';
/**
 * Keyed by the kind of event. A kind that is not listed here gets a white mark, so it still shows,
 * without a colour of its own.
 */
export const LAST_ACTION_COLORS: Readonly<Record<string, string>> = {
  goal: GOAL,
  pen: GOAL,
  og: '#ff9800',
  yellow: '#ffd600',
  red: '#ff5252',
};

interface Props {
  match: Pick<Match, 'homeTeam' | 'awayTeam'>;
  /** What happened last. */
  last?: ReplayItem | null;
  photo?: string | null | undefined;
}

const Crest = ({ team }: { team: TeamRef }) => (
  <ClubBadge src={team.crest ?? null} id={team.id} name={team.name} size={22} />
);

/** The pitch of a running match, with a mark where the last goal or card was. */
export function LivePitch({ match, last, photo }: Props) {
  const { homeTeam: home, awayTeam: away } = match;
  // May be empty, as last may be: the mark needs both, since the spot has the place and last has
  // the name and icon.
  const spot = lastActionSpot(last);
  return (
    <>
      <p class={styles.sides}>
        <span>
          <Crest team={home} />
          {home.short || home.name} ▶
        </span>
        <span>
          ◀ {away.short || away.name}
          <Crest team={away} />
        </span>
      </p>
      <PitchField class={styles.pitch} aria-label="Pitch" role="group">
        {last && spot && (
          <div
            class={styles.mark}
            data-goal={Boolean(last.scoringSide)}
            style={{
              left: `${spot.x}%`,
              top: `${spot.y}%`,
              '--kind': LAST_ACTION_COLORS[last.kind] ?? '#fff',
            }}
          >
            <PlayerPhoto src={photo} name={last.who} size={46} />
            <i aria-hidden="true">{last.icon}</i>
          </div>
        )}
      </PitchField>
    </>
  );
}
