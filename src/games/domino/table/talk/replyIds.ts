const CHIPS = 6;

/** Six tones in a row, with one line of each: different ones after every remark. */
export const replyIds = (
  { n, tier }: { n: number; tier: string },
  tones: readonly string[],
  variants: number,
): string[] =>
  Array.from({ length: CHIPS }, (_, chip) => {
    const tone = tones[((n % tones.length) + chip) % tones.length];
    return `u${tier}${tone}${1 + ((n * 3 + chip * 2) % variants)}`;
  });
