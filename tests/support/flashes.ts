/** Relative luminance of each cell of a picture, 0 to 1. */
export type LightMap = readonly number[];

/** The least change that counts, and how dark its darker side must be, both as shares of the greatest luminance. */
const STEP = 0.1;
const BRIGHT = 0.8;

/** Where each cell turns lighter (1) or darker (-1) by a whole step, frame by frame. */
const turnsOf = (frames: readonly LightMap[]): number[][] => {
  const cells = frames[0]!.map(light => ({ low: light, high: light, last: 0 }));
  return frames.map(frame =>
    frame.map((light, place) => {
      const cell = cells[place]!;
      cell.low = Math.min(cell.low, light);
      cell.high = Math.max(cell.high, light);
      const rises = cell.last <= 0 && light - cell.low >= STEP && cell.low < BRIGHT;
      const falls = cell.last >= 0 && cell.high - light >= STEP && light < BRIGHT;
      if (!rises && !falls) return 0;
      cell.last = rises ? 1 : -1;
      cell.low = light;
      cell.high = light;
      return cell.last;
    }),
  );
};

/**
 * The most flashes in any second that at least `area` cells show, as the guidelines for photosensitive people
 * count them: a flash is a pair of opposing changes in one place. Light that passes over a cell is one, however
 * many other cells it has passed.
 */
export const mostFlashes = (frames: readonly LightMap[], fps: number, area: number): number => {
  const turns = turnsOf(frames);
  const counts = frames[0]!.map(() => 0);
  const atLeast = (flashes: number): boolean =>
    counts.filter(turned => turned >= 2 * flashes).length >= area;
  let most = 0;
  turns.forEach((frame, now) => {
    const gone = turns[now - fps];
    frame.forEach((turn, place) => {
      counts[place]! += Math.abs(turn) - Math.abs(gone?.[place] ?? 0);
    });
    while (atLeast(most + 1)) most += 1;
  });
  return most;
};
