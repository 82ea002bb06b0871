/** What the café calls the numbers and tiles. Numbers arrive as a room event carries them. */

export const AR_NUM = ['أبيض', 'يك', 'دو', 'سه', 'جهار', 'بيش', 'شيش'];
/** The doubles, without their article. */
export const AR_DBL = ['بلاطة', 'هبيك', 'دبارة', 'دوسة', 'دورجي', 'دبش', 'دوش'];
const EN_DBL = ['blank', 'one', 'two', 'three', 'four', 'five', 'six'];

export const numWord = (lang: string, n: number): string => {
  const number = Number(n);
  return (lang === 'ar' && AR_NUM[number]) || (number === 0 ? 'blank' : String(number));
};

export const dblName = (lang: string, n: number, bare = false): string => {
  const number = Number(n);
  if (lang !== 'ar') return `double ${EN_DBL[number] ?? number}`;
  const name = AR_DBL[number];
  return name ? (bare ? name : `ال${name}`) : String(number);
};

/** `a` is the number that the tile was played on, `b` the one it leaves open. */
export const tileName = (lang: string, a: number, b: number): string => {
  const [matched, open] = [Number(a), Number(b)];
  if (matched === open) return dblName(lang, matched);
  if (lang !== 'ar') return `${numWord(lang, matched)}-${numWord(lang, open)}`;
  // nobody says the blank half
  return [matched, open]
    .filter(number => number !== 0)
    .map(number => numWord(lang, number))
    .join(' ');
};
