/** The local hour until which a greeting holds. */
const GREETINGS = [
  [5, 'Late night'],
  [12, 'Good morning'],
  [18, 'Good afternoon'],
  [24, 'Good evening'],
] as const;

export const greeting = (date = new Date()): string =>
  GREETINGS.find(([end]) => date.getHours() < end)?.[1] ?? GREETINGS[3][1];
