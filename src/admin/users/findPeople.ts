import type { UserRecord } from '../../domain/people/user';

export interface Person {
  name: string;
  /** What a search looks through: name and e-mail address, in lower case. */
  text: string;
}

/** Everybody, the newest first. */
export const byJoining = (users: Readonly<Record<string, UserRecord>>): Person[] =>
  Object.entries(users)
    .map(([name, { joinedAt, email }]) => ({
      name,
      text: `${name}\n${email ?? ''}`.toLowerCase(),
      joined: Number(joinedAt) || 0,
    }))
    .sort((a, b) => b.joined - a.joined);

/** The names of those whose name or e-mail address contains what was typed. */
export const findPeople = (people: readonly Person[], typed: string): string[] => {
  const query = typed.trim().toLowerCase();
  return people.filter(({ text }) => text.includes(query)).map(({ name }) => name);
};
