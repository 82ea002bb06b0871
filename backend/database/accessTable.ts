import { ID_PATTERN, NAME_PATTERN } from '../../src/domain/base/idRules';
import {
  type Condition,
  changes,
  choosesInTime,
  choosesLeagues,
  choosesTeams,
  filesPhotoReport,
  followsClub,
  followsPlayer,
  is,
  isFan,
  isPhoto,
  joinsLeague,
  marksComment,
  marksLeague,
  marksMessage,
  namesItsLeague,
  newComment,
  newLeague,
  newMessage,
  opensReport,
  prefers,
  rates,
  removes,
  removesOwn,
  reportsSomebodyElse,
  savesProfile,
  sitsAtTable,
  watchesRoom,
} from './conditions';

/**
 * all: everybody, also before sign-in · in: signed in · own: whose name stands at `$own` ·
 * photo, rivalry, mod: holders of that role, and the owner · team: the owner and any role.
 */
export type Who = '' | 'all' | 'in' | 'own' | 'photo' | 'rivalry' | 'mod' | 'team' | 'owner';

/** What an open step may be called, by its name. Every step that is not listed is an id. */
export const STEP_KINDS: Readonly<Record<string, RegExp>> = {
  id: ID_PATTERN,
  own: NAME_PATTERN,
  name: NAME_PATTERN,
  device: /^[A-Za-z0-9_-]{8,64}$/,
  report: /^.{1,100}$/,
  rivalry: /^[a-z0-9_-]{1,60}$/,
};

export type AccessRow = readonly [place: string, reads: Who, writes?: Who, when?: Condition];

/**
 * Who may do what. A right holds for its place and everything below it; what no row grants is refused.
 * `$step` stands for any key, `a|b` for either, `!a` for every other. The server itself writes past these rules. What
 * grows with the number of people or pictures is read one by one: the whole of it would keep everybody else waiting.
 */
export const ACCESS: readonly AccessRow[] = [
  // Football data and server records
  ['cache_v2', 'owner'],
  ['cache_v2/!meta', 'all'],
  ['cache_v2/meta/!pushlog', 'all'],

  // Accounts. Points, results, locks, bans and passwords are the server's alone.
  ['app_data/users', 'owner'],
  ['app_data/users/$own', 'own'],
  ['app_data/users/$own/leagues|fixLeagues', '', 'own', choosesLeagues],
  ['app_data/users/$own/myTeams', '', 'own', choosesTeams],
  ['app_data/users/$own/quiet', '', 'own', is('quiet')],
  ['app_data/users/$own/lastCheck', '', 'own', is('time')],
  ['app_data/users/$own/follows/$club', '', 'own', followsClub],
  ['app_data/users/$own/notifPrefs/$key', '', 'own', prefers],
  ['app_data/users/$own/predictions/$match/choice', '', 'own', choosesInTime],
  ['app_data/users/$own/predictions/$match/leagueId', '', 'own', namesItsLeague],
  ['app_data/banned', 'in', 'owner', is('names')],
  ['app_data/fairplay', 'owner'],
  ['app_data/push/$own', 'own'],
  ['app_data/push/$own/$device', '', 'own', is('device')],

  // Profiles
  ['app_data/profiles|profileblobs/$name', 'in'],
  ['app_data/profiles/$own', '', 'own', savesProfile],
  ['app_data/profiles/$name', '', 'owner', savesProfile],
  ['app_data/profileblobs/$own', '', 'own', isPhoto],
  ['app_data/profileblobs/$name', '', 'owner', isPhoto],

  // Players: ratings, comments, fans
  ['app_data/social/players/$player', 'in'],
  ['app_data/social/players/$player/ratings/$own', '', 'own', rates],
  ['app_data/social/players/$player/comments/$comment', '', 'in', newComment],
  ['app_data/social/players/$player/comments/$comment', '', 'in', removesOwn],
  ['app_data/social/players/$player/comments/$comment', '', 'owner', removes],
  ['app_data/social/players/$player/reports/$comment/$own', '', 'own', marksComment],
  ['app_data/playerfollows/$name', 'in'],
  ['app_data/playerfollows/$own/$player', '', 'own', followsPlayer],
  ['app_data/playerfans/$player', 'in'],
  ['app_data/playerfans/$player/$own', '', 'own', isFan],

  // Friends' leagues
  ['app_data/friendleagues', 'owner'],
  ['app_data/friendleagues/$code', 'in', 'owner', newLeague],
  ['app_data/friendleagues/$code/members/$own', '', 'own', joinsLeague],
  ['app_data/myleagues/$own', 'own'],
  ['app_data/myleagues/$own/$code', '', 'own', marksLeague],

  // Reports
  ['app_data/reports', 'owner'],
  ['app_data/reports/$report', 'in', 'owner', removes],
  ['app_data/reports/$report/meta', '', 'in', opensReport],
  ['app_data/reports/$report/by/$own', '', 'own', reportsSomebodyElse],
  ['app_data/reportstate', 'in'],
  ['app_data/reportstate/$report', '', 'owner', is('reportState')],

  // Match rooms and game tables
  ['app_data/matchchat/$room', 'in'],
  ['app_data/matchchat/$room/$message', '', 'in', newMessage],
  ['app_data/matchchat/$room/$message', '', 'in', removesOwn],
  ['app_data/matchchat/$room/$message', '', 'mod', removes],
  ['app_data/matchchat/$room/$message/rep', '', 'owner', removes],
  ['app_data/matchchat/$room/$message/rep/$own', '', 'own', marksMessage],
  ['app_data/roomcontrol', 'in'],
  ['app_data/roomcontrol/$room', '', 'mod', is('roomControl')],
  ['app_data/roommutes', 'mod'],
  ['app_data/roommutes/$own', 'own'],
  ['app_data/roommutes/$name', '', 'mod', is('roomMute')],
  ['app_data/roomleagues', 'in'],
  ['app_data/roomleagues/$league', '', 'owner', is('roomLeague')],
  ['app_data/roomwatch/$match/$own', 'own', 'own', watchesRoom],

  // Pictures and facts that editors put over the automatic ones
  ['app_data/photoreports', 'photo'],
  ['app_data/photoreports/$player', 'in', 'photo', is('photoReport')],
  ['app_data/photoreports/$player', '', 'in', filesPhotoReport],
  ['app_data/playerblobs|starblobs|clubartblobs|celebblobs|rivalryblobs/$id', 'in'],
  ['app_data/photoflags|playerphotos|starpicks', 'in'],
  ['app_data/photoflags/$player', '', 'photo', is('photoFlag')],
  ['app_data/playerphotos/$player', '', 'photo', is('playerPhoto')],
  ['app_data/starpicks/$club', '', 'photo', is('starPick')],
  ['app_data/starlog', 'photo'],
  ['app_data/starlog/$club', '', 'photo', is('starLog')],
  ['app_data/clubart|clubfacts|celebrations', 'in'],
  ['app_data/clubart/$club', '', 'photo', is('clubArt')],
  ['app_data/clubfacts/$club', '', 'photo', is('clubFacts')],
  ['app_data/playerblobs|starblobs|clubartblobs/$id', '', 'photo', is('picture')],
  ['app_data/celebrations/$player', '', 'photo', is('celebration')],
  ['app_data/celebblobs/$player', '', 'photo', is('celebrationPictures')],
  ['app_data/cardstyles', 'in'],
  ['app_data/cardstyles/default|special', '', 'photo', is('cardStyle')],
  ['app_data/cardstyles/leagues|matches|__check', '', 'photo', is('cardStyles')],
  ['app_data/fxassets', 'all'],
  ['app_data/fxassets/$slot', '', 'photo', is('effect')],
  ['app_data/rivalrymedia', 'in'],
  ['app_data/rivalrymedia/$rivalry', '', 'rivalry', is('rivalry')],
  ['app_data/rivalryblobs/$rivalry', '', 'rivalry', is('rivalryPicture')],

  // Sounds, brand and app controls: open pages watch them before sign-in
  ['app_data/soundmeta', 'all', 'owner', is('sounds')],
  ['app_data/sounds', 'all'],
  ['app_data/sounds/$slot', '', 'owner', is('clip')],
  ['app_data/branding', 'all', 'owner', changes('branding')],
  ['app_data/branding/matchvideos/$match', '', 'mod', is('matchVideos')],
  ['app_data/brandicons', 'all', 'owner', is('icons')],

  // Roles: lists of names
  ['app_data/photoeditors', 'in', 'owner', is('names')],
  ['app_data/roles', 'in'],
  ['app_data/roles/$role', '', 'owner', is('names')],

  // Games
  ['app_data/games/demo', 'owner', 'owner'],
  ['game_domino/rooms/$room', 'team'],
  ['game_domino/hands/$room/$own', 'own'],
  ['game_domino/presence/$room/$own', 'own', 'own', sitsAtTable],

  // Error reports
  ['errorlog', 'owner', 'owner', removes],
];
