import { HOUR_MS } from '../../../../domain/base/time';
import * as lookups from '../../../../domain/clubs/names/lookups';
import * as otherSports from '../../../../domain/clubs/names/otherSports';
import * as text from '../../../../domain/clubs/names/text';
import * as matchStates from '../../../../domain/match/matchStates';
import * as matchVideos from '../../../../providers/matchVideos';
import { broken } from '../../broken';

const { matchVideosFor } = matchVideos;

const alike: typeof text.tokensMatch = (a, b) => a.startsWith(b) || b.startsWith(a);

export default [
  broken(
    'recapGuards',
    'the competition does not matter',
    matchVideos,
    'matchVideosFor',
    (match, sources) => matchVideosFor(match && { ...match, leagueId: undefined }, sources),
  ),
  broken('recapLookAlikes', 'a name may go on', text, 'tokensMatch', alike),
  broken('recapLookAlikes', 'a club may go on', text, 'sameTeamName', (a, b) =>
    alike(String(a), String(b)),
  ),
  broken(
    'recapLive',
    'the live list is not looked at',
    matchStates,
    'mergeLivePatches',
    list => list,
  ),
  broken(
    'recapLive',
    'an old live list takes a result back',
    matchStates,
    'mergeLivePatches',
    (list, live) => list.map((match, place) => ({ ...match, ...live?.[place] })),
  ),
  broken(
    'recapTurkish',
    'Turkish summaries are passed over',
    matchVideos,
    'matchVideosFor',
    (match, { sourceItems, ...sources } = {}) =>
      matchVideosFor(match, {
        ...sources,
        sourceItems: sourceItems?.filter(({ title }) => !title.includes('ÖZETİ')),
      }),
  ),
  broken(
    'beinNations',
    'the day of the video does not matter',
    matchVideos,
    'matchVideosFor',
    (match, { sourceItems, ...sources } = {}) =>
      matchVideosFor(match, {
        ...sources,
        sourceItems: sourceItems?.map(video => ({
          ...video,
          ts: matchStates.matchTime(match) + 3 * HOUR_MS,
        })),
      }),
  ),
  broken('beinNations', 'padel counts as football', otherSports, 'isOtherSport', () => false),
  broken(
    'beinNations',
    'countries have no Arabic name',
    lookups,
    'arabicAliasesKnown',
    () => false,
  ),
];
