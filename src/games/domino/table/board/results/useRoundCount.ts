/*
 * Plays the count of a finished round as a chain of timers: one per tile, then one each for the
 * rounded score, the total and the end. The timers are set once, on mounting, and each puts a new
 * step into the state that RoundEnd draws. A tap can cut the chain short, and unmounting clears
 * it.
 */
import { useEffect, useState } from 'preact/hooks';
import { countPips, countStep, tilesToCount } from '../../../roundCount';
import type { RoundResult } from '../../../types';
import { pace } from '../../settings/choices';
import { isCalm } from '../../settings/graphics';
import { DominoAudio } from '../../sound/audio';
import type { TableDesk } from '../../tableState';

const FIRST_TILE_MS = 500;
/** Counted from the last tile, like the two below. */
const ROUNDED_MS = 250;
const TOTAL_MS = 800;
const DONE_MS = 1_900;

/** How far the count of the losers' tiles has come: first the tiles shown so far, then the lines below them. */
interface RoundCount {
  shown: number;
  stage: 'tiles' | 'rounded' | 'total' | 'done';
}

/** A tap anywhere but on a button jumps to the end. */
export const useRoundCount = (desk: TableDesk, result: RoundResult, isCounted: boolean) => {
  const tiles = tilesToCount(result);
  const end: RoundCount = { shown: tiles.length, stage: 'done' };
  // Without a show the state starts at `end`, and neither timers nor the tap listener are set up.
  const isShow = !isCounted && !result.tie && !isCalm() && tiles.length > 0;
  const [count, setCount] = useState<RoundCount>(isShow ? { shown: 0, stage: 'tiles' } : end);

  useEffect(() => {
    if (!isShow) return;
    const step = countStep(tiles.length, pace.factor());
    // When the last tile is counted. With 4 tiles and a step of 200 ms that is 500 + 600 = 1,100
    // ms, so 'rounded' follows at 1,350, 'total' at 1,900 and 'done' at 3,000.
    const last = FIRST_TILE_MS + step * (tiles.length - 1);
    const stops = tiles.map((_, place) =>
      desk.later(FIRST_TILE_MS + step * place, () => {
        const shown = place + 1;
        // The sum so far goes along with the sound.
        DominoAudio.play('count', 0, countPips(tiles.slice(0, shown)));
        setCount({ shown, stage: 'tiles' });
      }),
    );
    const enter = (ms: number, stage: RoundCount['stage'], sound?: 'count' | 'total'): void => {
      const show = (): void => {
        if (sound) DominoAudio.play(sound, 0, result.raw);
        setCount({ ...end, stage });
      };
      stops.push(desk.later(last + ms, show));
    };
    enter(ROUNDED_MS, 'rounded', 'count');
    enter(TOTAL_MS, 'total', 'total');
    enter(DONE_MS, 'done');

    const stop = (): void => {
      for (const stopTimer of stops) stopTimer();
    };
    const skip = (event: Event): void => {
      if ((event.target as Element).closest('button')) return;
      // Timers still waiting would otherwise set the count back to an earlier stage.
      stop();
      setCount(end);
    };
    const table = desk.nodes.table!;
    table.addEventListener('click', skip);
    return () => {
      stop();
      table.removeEventListener('click', skip);
    };
  }, []);

  return { tiles, ...count };
};
