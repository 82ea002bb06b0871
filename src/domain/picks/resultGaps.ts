/*
 * Completes result rows whose match is no longer known. Each side is filled on its own, first from
 * the row, then from the remembered match, then from the club's record. The pick's wording is
 * rebuilt afterwards, since it depends on the names found.
 */
import type { Side } from '../match/match';
import { AWAY_WIN, HOME_WIN, pickLabel, type ResultRow } from './results';

interface KnownTeam {
  id?: number | string | null;
  name?: string | null;
  shortName?: string | null;
  crest?: string | null;
}

/** What is remembered of a match that has left the fixture lists. */
interface KnownMatch {
  leagueId?: number | null;
  homeTeam: KnownTeam;
  awayTeam: KnownTeam;
}

type Clubs = Readonly<Record<string, KnownTeam>>;

const fillSide = (row: ResultRow, side: Side, match: KnownMatch | null, clubs: Clubs) => {
  const [name, crest, rowId] =
    side === 'home' ? [row.home, row.homeCrest, row.homeId] : [row.away, row.awayCrest, row.awayId];
  const remembered = side === 'home' ? match?.homeTeam : match?.awayTeam;
  // The row's id wins over the remembered one, and whichever is found is also the key into
  // `clubs`; without an id the club's record cannot help.
  const id = rowId ?? remembered?.id ?? null;
  const club = id === null ? undefined : clubs[id];
  return {
    id,
    name: name || remembered?.name || club?.shortName || club?.name || '',
    crest: crest ?? remembered?.crest ?? club?.crest ?? null,
  };
};

const fillGap = (row: ResultRow, match: KnownMatch | null, clubs: Clubs): ResultRow => {
  const home = fillSide(row, 'home', match, clubs);
  const away = fillSide(row, 'away', match, clubs);
  const leagueId = row.leagueId ?? match?.leagueId ?? null;
  // Only the two nameless wordings are replaced: "Home win" becomes "Alpha to win" once the home
  // name is known, and stays as it is while the name is still empty.
  const unnamed = row.pick === HOME_WIN || row.pick === AWAY_WIN;
  return {
    ...row,
    home: home.name,
    away: away.name,
    homeCrest: home.crest,
    awayCrest: away.crest,
    homeId: home.id,
    awayId: away.id,
    leagueId,
    pick: unnamed ? pickLabel(row.choice, home.name, away.name) : row.pick,
    openable: Boolean(match) && leagueId !== null,
  };
};

/** Names the teams of rows without a match, from what the device remembers and from the clubs' records. */
export const fillResultGaps = (
  rows: readonly ResultRow[],
  clubs: Clubs = {},
  recall: (matchId: string) => KnownMatch | null | undefined = () => null,
): ResultRow[] =>
  rows.map(row =>
    row.gap
      ? fillGap(row, recall(row.id) ?? null, clubs)
      : { ...row, openable: row.leagueId !== null },
  );
