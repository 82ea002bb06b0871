/** Relative luminance of each cell of a picture, 0 to 1. */
export type LightMap = readonly number[];

/** A change that counts, and the darker side from which it does, both of the greatest luminance there is. */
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
 * The most flashes in any second, as the guidelines for photosensitive people count them: a flash is a pair of
 * opposing changes over at least `area` cells at a time.
 */
export const mostFlashes = (frames: readonly LightMap[], fps: number, area: number): number => {
  const turns = turnsOf(frames);
  const together = Math.ceil(fps / 20);
  const changes: { frame: number; way: number }[] = [];
  turns.forEach((_, frame) => {
    // Cells that turn within a twentieth of a second turn together, and each counts once.
    const from = Math.max((changes.at(-1)?.frame ?? -1) + 1, frame - together + 1);
    const recent = turns.slice(from, frame + 1).flat();
    const way = [1, -1].find(way => recent.filter(turn => turn === way).length >= area);
    if (way && changes.at(-1)?.way !== way) changes.push({ frame, way });
  });
  const within = changes.map(
    ({ frame }) =>
      changes.filter(other => other.frame >= frame && other.frame < frame + fps).length,
  );
  return Math.floor(Math.max(0, ...within) / 2);
};
