import { readFile } from 'node:fs/promises';
import { leagueById } from '../../src/domain/match/leagues';
import { type FileAnswer, fileAnswer, SHOW_AND_ASK, sendFile, typeOfFile } from '../base/files';
import type { Source } from '../base/page';
import { type Club, clubById, clubOfCode } from '../football/clubs';
import { coachOf } from '../football/coaches';
import type { Football } from '../football/football';
import { CLUB_ART, type ClubArtKind } from '../football/records/links';
import { LOAN_CLUB } from '../football/records/photoGaps';
import { type Footballer, IDS_PER_CLUB } from '../football/squads';
import { drawBanner, drawFanart, drawJersey, drawStadium } from './art';
import { drawCrest } from './crest';
import { createKeptPictures } from './keptPictures';
import { drawLeagueLogo } from './leagueLogo';
import { paint, typeFor } from './paint';
import { drawCoach, drawPlayer } from './portrait';
import { drawAction, drawOldKit } from './pressPhoto';
import { drawRays } from './rays';

const PORTRAIT_WIDTH = 360;

const ART: Readonly<Record<ClubArtKind, { draw(club: Club): string; width: number }>> = {
  stadiums: { draw: drawStadium, width: 960 },
  banners: { draw: drawBanner, width: 1000 },
  fanart: { draw: drawFanart, width: 1000 },
  jerseys: { draw: drawJersey, width: 400 },
};

const svg = (drawing: string): FileAnswer =>
  fileAnswer(Buffer.from(drawing), 'image/svg+xml', SHOW_AND_ASK);

/** To be painted at this width, in the form that the browser takes. */
interface Painting {
  drawing: string;
  width: number;
}
const painting = (drawing: string, width: number): Painting => ({ drawing, width });

const clip = async (name: string): Promise<FileAnswer | null> => {
  const bytes = await readFile(new URL(`clips/${name}`, import.meta.url)).catch(() => null);
  return bytes && fileAnswer(bytes, typeOfFile(name), SHOW_AND_ASK);
};

type Picture = FileAnswer | Painting;
type Draw = (football: Football, id: number) => Picture | null | Promise<Picture | null>;

const ofClub =
  (draw: (club: Club, football: Football) => Picture): Draw =>
  (football, id) => {
    const club = clubById(id);
    return club ? draw(club, football) : null;
  };

const ofPlayer =
  (draw: (player: Footballer, club: Club) => string): Draw =>
  (football, id) => {
    const club = clubById(Math.floor(id / IDS_PER_CLUB));
    const player = club && football.squad(club.id).find(one => one.id === id);
    return player ? painting(draw(player, club), PORTRAIT_WIDTH) : null;
  };

/** Folder and type -> what lies there. */
const FOLDERS: Readonly<Record<string, Draw>> = {
  'clubs/svg': ofClub(club => svg(drawCrest(club))),
  'leagues/svg': (_, id) => {
    const league = leagueById(id);
    return league && svg(drawLeagueLogo(league));
  },
  'players/png': ofPlayer(drawPlayer),
  'oldkits/png': ofPlayer(drawOldKit),
  'actions/png': ofPlayer(drawAction),
  'loans/png': ofPlayer(player => drawPlayer(player, clubOfCode(LOAN_CLUB))),
  'coaches/png': ofClub((club, { seed }) =>
    painting(drawCoach(coachOf(seed, club), club), PORTRAIT_WIDTH),
  ),
  ...Object.fromEntries(
    CLUB_ART.map(kind => [
      `${kind}/png`,
      ofClub(club => painting(ART[kind].draw(club), ART[kind].width)),
    ]),
  ),
  'effects/png': (_, id) => (id === 1 ? painting(drawRays(), 600) : null),
  ...Object.fromEntries(
    ['webm', 'mp4', 'm3u8'].map(type => [`clips/${type}`, (_, id) => clip(`${id}.${type}`)]),
  ),
};

/** Some sources give the same picture a file name of its own, with the time of its upload. */
const ADDRESS = /^\/pictures\/([a-z]+)\/(\d{1,9})(?:\/[a-z]{1,12}\d*)?\.(svg|png|webm|mp4|m3u8)$/;

/** A page may ask for a part: `?w=300&h=340`, or for a smaller one: `?w=240`. */
const MOST_PIXELS = 1000;
const sideOf = (query: URLSearchParams, name: string): number => {
  const side = Math.floor(Number(query.get(name)));
  return side > 0 && side <= MOST_PIXELS ? side : 0;
};

/** Draws what the season's records link to, the first time that somebody asks for it. */
export const createPictures = (football: () => Football): Source => {
  const kept = createKeptPictures();

  const pictureAt = (
    address: string,
    as: 'webp' | 'png',
    device?: string,
  ): Promise<FileAnswer | null> | null => {
    const { pathname, searchParams } = new URL(address);
    const [, folder, id, type] = ADDRESS.exec(pathname) ?? [];
    const draw = FOLDERS[`${folder}/${type}`];
    if (!draw) return null;
    const [wide, high] = [sideOf(searchParams, 'w'), sideOf(searchParams, 'h')];
    const make = async (): Promise<FileAnswer | null> => {
      const found = await draw(football(), Number(id));
      if (!found || !('drawing' in found)) return found;
      const size = { width: Math.min(wide || found.width, found.width), height: high };
      return paint(found.drawing, size, as, SHOW_AND_ASK);
    };
    const key = [as, pathname, wide, high].join(' ');
    return type === 'png' ? kept.takeInTurn(key, make, device) : kept.take(key, make);
  };

  return async (request, device) => {
    const picture = await pictureAt(request.url, typeFor(request), device);
    if (!picture) return null;
    const answer = await sendFile(request, picture);
    // Pages draw these pictures onto canvases, which takes permission when the origin is another one.
    answer.headers.set('Access-Control-Allow-Origin', '*');
    answer.headers.append('Vary', 'Accept');
    return answer;
  };
};
