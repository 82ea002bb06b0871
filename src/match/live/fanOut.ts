import { clamp } from '../../domain/base/clamp';

interface Group {
  /** Sum of the places that its members want, each less its offset in the group. */
  sum: number;
  size: number;
}

/**
 * Moves sorted places apart, no further than needed, until each has `gap` to itself. Where there is no room for
 * that, all are evenly closer together.
 */
export const fanOut = (
  places: readonly number[],
  gap: number,
  from: number,
  to: number,
): number[] => {
  const step = Math.min(gap, (to - from) / Math.max(1, places.length - 1));
  const groups: Group[] = [];
  const startOf = ({ sum, size }: Group): number => clamp(sum / size, from, to - (size - 1) * step);
  for (const place of places) {
    let group: Group = { sum: place, size: 1 };
    for (let before = groups.at(-1); before; before = groups.at(-1)) {
      if (startOf(before) + before.size * step <= startOf(group)) break;
      groups.pop();
      const shifted = group.sum - group.size * before.size * step;
      group = { sum: before.sum + shifted, size: before.size + group.size };
    }
    groups.push(group);
  }
  return groups.flatMap(group =>
    Array.from({ length: group.size }, (_, place) => startOf(group) + place * step),
  );
};
