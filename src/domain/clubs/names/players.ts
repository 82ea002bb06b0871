import { matchName } from '../../people/followedPlayers';

export const foldPlayerName = (text: unknown): string =>
  String(text ?? '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();

const LAST_NAME_LETTERS = 4;

/** What a title is searched for: the whole name, and the last one alone when it is long enough to be telling. */
export const playerNameKeys = (name: unknown): string[] => {
  const full = matchName(name);
  if (!full) return [];
  const last = full.split(' ').at(-1)!;
  return [...new Set([full, ...(last.length >= LAST_NAME_LETTERS ? [last] : [])])];
};

export const titleMentionsPlayer = (
  title: unknown,
  player: { name?: string | null } | null | undefined,
): boolean => {
  const text = foldPlayerName(title);
  return playerNameKeys(player?.name).some(key => text.includes(key));
};

/** The national side of a player's country, out of all teams by id. */
export const findNationalTeam = (
  nationality: string | null | undefined,
  teams: Readonly<Record<string, { name?: string; national?: boolean } | null | undefined>>,
): { id: string; name: string } | null => {
  const country = foldPlayerName(nationality);
  if (!country) return null;
  for (const [id, team] of Object.entries(teams)) {
    if (team?.national && foldPlayerName(team.name) === country) return { id, name: team.name! };
  }
  return null;
};
