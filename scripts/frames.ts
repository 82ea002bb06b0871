import type { Page } from 'playwright-core';

export interface Frames {
  perSecond: number;
  /** The longest time without a new picture, in ms: what people see as a stutter. */
  longestGap: number;
}

/** What a page shows while something happens in it. */
export const watchFrames = async (page: Page, happen: () => Promise<unknown>): Promise<Frames> => {
  await page.evaluate(`window.frames_ = [];
    window.note_ = now => { frames_.push(now); window.noting_ = requestAnimationFrame(note_); };
    window.noting_ = requestAnimationFrame(note_)`);
  await happen();
  const frames = (await page.evaluate('cancelAnimationFrame(noting_); frames_')) as number[];
  const gaps = frames.slice(1).map((now, place) => now - frames[place]!);
  const total = frames.at(-1)! - frames[0]!;
  return { perSecond: (gaps.length * 1000) / total, longestGap: Math.max(...gaps) };
};
