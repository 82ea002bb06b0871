/*
 * Turns an event into a storyboard, the storyboard into a scene, and then shows that scene at the
 * moment the clock gives. ReplayPlayer does the building and renders nothing if either result is
 * missing; Show runs the clock, samples the scene on every render and hands the sample to stage
 * and caption. The controls, the strip's Replay button and the video button act on the same clock.
 */
import { useMemo, useState } from 'preact/hooks';
import type { Lineups } from '../../domain/clubs/lineups';
import type { TeamRef } from '../../domain/match/match';
import { mediaMatches, REDUCED_MOTION } from '../../effects/device';
import { clubColor } from '../../football/clubColor';
import { useClubColors } from '../../football/useClubColors';
import { VideoModal } from '../../football/VideoModal';
import type { MatchVideo } from '../../providers/matchVideos';
import type { ToldGoal, ToldPlay } from './assist';
import { buildReplayScene } from './buildScene';
import { replayKits } from './kits';
import { ReplayCaption } from './ReplayCaption';
import { ReplayControls } from './ReplayControls';
import styles from './ReplayPlayer.module.css';
import { sampleReplayScene } from './sample';
import type { ReplayScene } from './scene';
import { ReplayStage } from './stage/ReplayStage';
import {
  buildReplayFrames,
  minuteOf,
  type ReplayItem,
  type ReplayShot,
  type ReplayStoryboard,
} from './storyboard';
import { useReplayClock } from './useReplayClock';

type Club = TeamRef & { colors?: string | null };

interface Props {
  item: ReplayItem;
  lineups?: Lineups | null;
  commentary?: readonly ToldPlay[] | null;
  shots?: readonly ReplayShot[] | null;
  goals?: readonly ToldGoal[] | null;
  match?: { homeTeam: Club; awayTeam: Club } | null;
  /** A video of the real goal. */
  clip?: MatchVideo | null;
  /** The goal was given, and then taken back. */
  isTakenBack?: boolean;
  onClose(): void;
}

/** Plays a goal or a card on a drawn pitch; shows nothing for what can't be played. */
export function ReplayPlayer(props: Props) {
  const { item, lineups, commentary, shots, goals, match } = props;
  const crests = useClubColors(match ?? {});
  // Taken apart into two values, because the new array of each render would make the scene below
  // be rebuilt each time.
  const [home, away] = match
    ? [clubColor(match.homeTeam, crests.home), clubColor(match.awayTeam, crests.away)]
    : [null, null];

  const story = useMemo(
    () => buildReplayFrames(item, lineups, commentary, shots, goals),
    [item, lineups, commentary, shots, goals],
  );
  const scene = useMemo(
    () => buildReplayScene(item, story, lineups, replayKits(home, away)),
    [item, story, lineups, home, away],
  );
  // Show is a component of its own because its clock needs a scene, and hooks can't be called
  // conditionally after a check for one.
  return story && scene ? <Show {...props} story={story} scene={scene} /> : null;
}

const REAL_NOTE =
  "Real scorer, assist, line-ups and the spot the shot was taken from; the run-ups and the other players' movement are drawn, not tracked.";
const DRAWN_NOTE =
  'Illustration: real scorer, assist and line-ups; the movement is drawn, not tracked.';

interface ShowProps extends Props {
  story: ReplayStoryboard;
  scene: ReplayScene;
}

function Show({ item, match, clip, isTakenBack = false, onClose, story, scene }: ShowProps) {
  const [watching, setWatching] = useState(false);
  // The text names what is played by its content: kind, minute and captions. News of the match may
  // rebuild the scene, but while these words stay the same, playback goes on from where it was.
  const control = useReplayClock(
    scene,
    [item.kind, minuteOf(item), ...scene.captions.map(({ text }) => text)].join('|'),
  );
  // Read once when the replay opens; a later change of the system setting has no effect on it.
  const [calm] = useState(() => mediaMatches(REDUCED_MOTION));
  const played = sampleReplayScene(scene, control.time)!;
  const sample = isTakenBack ? { ...played, confetti: [] } : played;
  // Being taken back comes first: an own goal that didn't count says NO GOAL.
  const word = isTakenBack ? 'NO GOAL' : scene.own ? 'OWN GOAL' : 'GOAL!';
  // The side of the player, not the one that got the goal: an own goal shows the club of whoever
  // scored it. Without a side, home is assumed.
  const side = item.side ?? 'home';
  const club = side === 'home' ? match?.homeTeam : match?.awayTeam;

  // The replay is paused so that it doesn't run on behind the video; closing the video doesn't
  // start it again.
  const watch = (): void => {
    control.pause();
    setWatching(true);
  };

  return (
    <section class={styles.player} aria-label="Event replay">
      <header class={styles.strip}>
        <b>
          {item.icon} {item.title} · {minuteOf(item)}
        </b>
        <button type="button" onClick={() => control.play(0)}>
          ↻ Replay
        </button>
        <button type="button" onClick={onClose}>
          ✕ Close
        </button>
      </header>
      {isTakenBack && (
        <p class={styles.takenBack} role="alert">
          ↩ This goal was taken back. It doesn't count.
        </p>
      )}
      <div class={styles.screen}>
        <ReplayStage scene={scene} sample={sample} word={word} calm={calm} />
        <p class="visually-hidden" aria-live="polite">
          {sample.goal ? word : ''}
        </p>
        <ReplayCaption scene={scene} story={story} sample={sample} side={side} club={club} />
      </div>
      <ReplayControls control={control} duration={scene.duration} />
      {clip && (
        <button type="button" class={`btn small ${styles.clip}`} onClick={watch}>
          🎬 Watch the real goal
        </button>
      )}
      <p class={styles.note}>{story.real ? REAL_NOTE : DRAWN_NOTE}</p>
      {watching && clip && <VideoModal video={clip} onClose={() => setWatching(false)} />}
    </section>
  );
}
