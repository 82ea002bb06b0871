/*
 * Lists deliberately wrong replacements for the rules that tie a video to a match, club or player,
 * sort out other sports, choose the channels and react to player errors. They err on both sides:
 * some accept too much, others miss what should be found. One wrong rule can appear under several
 * ids, as anyWord does.
 */
import { toList } from '../../../../domain/base/toList';
import * as lookups from '../../../../domain/clubs/names/lookups';
import * as otherSports from '../../../../domain/clubs/names/otherSports';
import * as titles from '../../../../domain/clubs/names/titles';
import * as playerMessages from '../../../../football/video/playerMessages';
import * as matchVideos from '../../../../providers/matchVideos';
import * as coverage from '../../../../providers/videoCoverage';
import * as videoSources from '../../../../providers/videoSources';
import { broken } from '../../broken';

const { arabicMentionsTeam } = lookups;
const { matchVideosFor } = matchVideos;
const { videoCoverage } = coverage;

/**
 * Says yes as soon as one word of the team's name occurs in the title, in any case and even inside
 * a longer word. 'Alpha United' is thus found in 'Beta United 2-1 Gamma', through 'united' alone.
 */
const anyWord: typeof titles.titleMentionsTeam = (title, team) =>
  String(team?.name)
    .split(' ')
    .some(word => String(title).toLowerCase().includes(word.toLowerCase()));

/**
 * The Arabic case drops each title with at least one letter from U+0621 to U+064A and passes on
 * nothing but sourceItems. In the first-word case a club called 'Alpha Beta' is looked up as
 * 'Alpha'. The boxing pattern also matches 'Boxing Day', so a football title from that day is
 * taken for another sport. cleanVideoSources is read from its module at load, so it is the real
 * function that takes the place of effectiveVideoSources.
 */
export default [
  broken('videoMatching', 'every match gets a video', matchVideos, 'matchVideosFor', match =>
    matchVideosFor(match, {
      espn: [{ title: 'Highlights', mp4: 'https://videos.example/match.mp4' }],
    }),
  ),
  broken(
    'videoMatching',
    'Arabic titles are passed over',
    matchVideos,
    'matchVideosFor',
    (match, sources) =>
      matchVideosFor(match, {
        sourceItems: sources?.sourceItems?.filter(({ title }) => !/[\u0621-\u064a]/.test(title)),
      }),
  ),
  broken(
    'arabicNames',
    'only the English name is looked for',
    lookups,
    'arabicMentionsTeam',
    (title, team) => String(title).includes(String(team?.name)),
  ),
  broken(
    'arabicNames',
    'players have no Arabic name',
    lookups,
    'arabicMentionsPlayer',
    () => false,
  ),
  broken(
    'arabicFdNames',
    'the first word has to do',
    lookups,
    'arabicMentionsTeam',
    (title, team) => arabicMentionsTeam(title, { name: team?.name?.split(' ')[0] }),
  ),
  broken('arabicFdNames', 'any club will do', lookups, 'arabicMentionsTeam', () => true),
  broken(
    'clubCoverage',
    'every video counts for every club',
    coverage,
    'videoCoverage',
    (items, clubs) => videoCoverage(items, clubs).map(row => ({ ...row, total: items.length })),
  ),
  broken('sportFilter', 'only English words are known', otherSports, 'isOtherSport', title =>
    /basketball|euroleague/i.test(String(title)),
  ),
  broken('sportFilter', 'boxing is seen on Boxing Day', otherSports, 'isOtherSport', title =>
    /basketball|السلة|euroleague|boxing/i.test(String(title)),
  ),
  broken('sportFilter', 'every channel is welcome', videoSources, 'cleanVideoSources', list =>
    toList(list),
  ),
  broken(
    'videoFailover',
    'a forbidden video counts as played',
    playerMessages,
    'BLOCKED_VIDEO_CODES',
    [100],
  ),
  broken(
    'videoFailover',
    'every message is an error',
    playerMessages,
    'parsePlayerErrorCode',
    () => 150,
  ),
  broken('recapShortNames', 'one shared word is enough', titles, 'titleMentionsTeam', anyWord),
  broken('recapNeighbors', 'one shared word is enough', titles, 'titleMentionsTeam', anyWord),
  broken(
    'recapNeighbors',
    'only saved channels are read',
    videoSources,
    'effectiveVideoSources',
    videoSources.cleanVideoSources,
  ),
  broken('recapNames', 'one shared word is enough', titles, 'titleMentionsTeam', anyWord),
];
