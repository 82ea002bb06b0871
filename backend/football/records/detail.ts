import { MINUTE_MS } from '../../../src/domain/base/time';
import type { MatchDetail } from '../../../src/domain/clubs/footballRecords';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import type { Script } from '../script';
import { isOn } from '../state';
import { videoId } from '../videos/videoIds';
import { commentaryOf } from './commentary';
import { NAME_DELAY_MS } from './events';
import { lineupsOf } from './lineups';
import type { Links } from './links';
import { isGoal, statisticsOf } from './statistics';

const LINEUPS_BEFORE_MS = 60 * MINUTE_MS;
const KEPT_MS = 8 * 60 * MINUTE_MS;
/** How long it takes until a goal can be seen again. */
const CLIP_MS = 3 * MINUTE_MS;

/**
 * Clips of the goals so far. It is always the same clip, but a match doesn't list an address twice, so each goal gets
 * one of its own. Only every second one is also a stream.
 */
const clipsOf = (
  { id, kickOff }: Fixture,
  { plays }: Script,
  played: number,
  links: Links,
): MatchDetail['videos'] =>
  plays
    .filter(play => isGoal(play) && play.at + CLIP_MS <= played)
    .map((play, place) => ({
      title: `Goal! ${play.who.name} ${play.min}'`,
      ...(place % 2 ? {} : { hls: links.file(`clips/2.m3u8?goal=${place + 1}`) }),
      mp4: links.file(`clips/2.mp4?goal=${place + 1}`),
      thumb: links.thumb(videoId({ kind: 'goal', place: 0, of: id, part: plays.indexOf(play) })),
      ts: kickOff + play.at + CLIP_MS,
    }));

/** Line-ups from an hour before kick-off; figures and commentary, too, once the match is on. */
export const detailRecord = (
  football: Football,
  fixture: Fixture,
  now: number,
  links: Links,
): MatchDetail | null => {
  const played = now - fixture.kickOff;
  if (played < -LINEUPS_BEFORE_MS || played > KEPT_MS || !isOn(fixture, now)) return null;
  const script = football.script(fixture);
  const lineups = lineupsOf(script, played);
  if (played < (script.plan.feedLag ?? 0) * MINUTE_MS) return { lineups };
  return {
    lineups,
    stats: statisticsOf(script, played),
    commentary: commentaryOf(script, played, {
      home: football.club(fixture.home).short,
      away: football.club(fixture.away).short,
    }),
    goals: script.plays
      .filter(play => isGoal(play) && play.at + NAME_DELAY_MS <= played)
      .map(({ min, who, other }) => ({
        min,
        who: who.name,
        ...(other ? { assist: other.name } : {}),
      })),
    videos: clipsOf(fixture, script, played, links),
  };
};
