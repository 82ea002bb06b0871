/** Rights that the owner can hand out, by the names that people read. */
export const ROLES = [
  ['photo', 'Photo editor'],
  ['rivalry', 'Rivalry editor'],
  ['moderator', 'Room moderator'],
  ['gametester', 'Game tester'],
] as const;
export type Role = (typeof ROLES)[number][0];

/** The photo role was there before the others, and keeps its place. */
export const PHOTO_EDITORS = 'app_data/photoeditors';

/** Where the names of a role's holders lie. */
export const rolePath = (role: string): string => {
  if (!ROLES.some(([id]) => id === role)) throw new Error('Unknown role');
  return role === 'photo' ? PHOTO_EDITORS : `app_data/roles/${role}`;
};
