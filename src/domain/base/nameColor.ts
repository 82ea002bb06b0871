export const NAME_COLORS = [
  '#e63946',
  '#f4a261',
  '#2a9d8f',
  '#4d7cff',
  '#9b5de5',
  '#00bbf9',
  '#f15bb5',
  '#80b918',
  '#ffbe0b',
  '#ef476f',
  '#06d6a0',
  '#3a86ff',
] as const;

/** A steady colour for a club id or a name. */
export const nameColor = (value: unknown): string => {
  const text = String(value ?? '');
  let hash = 0;
  for (let place = 0; place < text.length; place++) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(place)) >>> 0;
  }
  return NAME_COLORS[hash % NAME_COLORS.length]!;
};
