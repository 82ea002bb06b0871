import {
  type Condition,
  choosesInTime,
  filesPhotoReport,
  isDevice,
  isMark,
  isPhoto,
  isRating,
  isSwitch,
  joinsLeague,
  keepsFewLeagues,
  marksMessage,
  namesItsLeague,
  newComment,
  newLeague,
  newMessage,
  opensReport,
  removes,
  removesOwn,
  reportsSomebodyElse,
  upTo,
} from './conditions';

/**
 * all: everybody, also before sign-in · in: signed in · own: whose name stands at `$own` ·
 * photo, rivalry, mod: holders of that role, and the owner · team: the owner and any role.
 */
export type Who = '' | 'all' | 'in' | 'own' | 'photo' | 'rivalry' | 'mod' | 'team' | 'owner';

export type AccessRow = readonly [place: string, reads: Who, writes?: Who, when?: Condition];

/**
 * Who may do what. A right holds for its place and everything below it; what no row grants is refused.
 * `$step` stands for any key, `a|b` for either. The server itself writes past these rules.
 */
export const ACCESS: readonly AccessRow[] = [
  // Football data and server records
  ['cache_v2', 'all'],

  // Accounts. Points, results, locks, bans and passwords are the server's alone.
  ['app_data/users', 'owner'],
  ['app_data/users/$own', 'own'],
  ['app_data/users/$own/leagues|myTeams|fixLeagues|quiet|lastCheck', '', 'own', upTo(20_000)],
  ['app_data/users/$own/follows|notifPrefs/$key', '', 'own', upTo(1000)],
  ['app_data/users/$own/predictions/$match/choice', '', 'own', choosesInTime],
  ['app_data/users/$own/predictions/$match/leagueId', '', 'own', namesItsLeague],
  ['app_data/banned', 'in', 'owner'],
  ['app_data/fairplay', 'owner'],
  ['app_data/push/$own', 'own'],
  ['app_data/push/$own/$id', '', 'own', isDevice],

  // Profiles
  ['app_data/profiles|profileblobs', 'in'],
  ['app_data/profiles/$own', '', 'own', upTo(60_000)],
  ['app_data/profiles/$name', '', 'owner'],
  ['app_data/profileblobs/$own', '', 'own', isPhoto],
  ['app_data/profileblobs/$name', '', 'owner', isPhoto],

  // Players: ratings, comments, fans
  ['app_data/social/players', 'in'],
  ['app_data/social/players/$player/ratings/$own', '', 'own', isRating],
  ['app_data/social/players/$player/comments/$comment', '', 'in', newComment],
  ['app_data/social/players/$player/comments/$comment', '', 'in', removesOwn],
  ['app_data/social/players/$player/comments/$comment', '', 'owner', removes],
  ['app_data/social/players/$player/reports/$comment/$own', '', 'own', isMark],
  ['app_data/playerfollows', 'in'],
  ['app_data/playerfollows/$own/$player', '', 'own', upTo(1000)],
  ['app_data/playerfans', 'in'],
  ['app_data/playerfans/$player/$own', '', 'own', isMark],

  // Friends' leagues
  ['app_data/friendleagues', 'owner'],
  ['app_data/friendleagues/$code', 'in', 'in', newLeague],
  ['app_data/friendleagues/$code/members/$own', '', 'own', joinsLeague],
  ['app_data/myleagues/$own', 'own'],
  ['app_data/myleagues/$own/$code', '', 'own', keepsFewLeagues],

  // Reports
  ['app_data/reports', 'owner'],
  ['app_data/reports/$key', 'in', 'owner', removes],
  ['app_data/reports/$key/meta', '', 'in', opensReport],
  ['app_data/reports/$key/by/$own', '', 'own', reportsSomebodyElse],
  ['app_data/reportstate', 'in'],
  ['app_data/reportstate/$key', '', 'owner'],

  // Match rooms and game tables
  ['app_data/matchchat', 'in'],
  ['app_data/matchchat/$room/$message', '', 'in', newMessage],
  ['app_data/matchchat/$room/$message', '', 'in', removesOwn],
  ['app_data/matchchat/$room/$message', '', 'mod', removes],
  ['app_data/matchchat/$room/$message/rep/$own', '', 'own', marksMessage],
  ['app_data/roomcontrol', 'in'],
  ['app_data/roomcontrol/$room', '', 'mod'],
  ['app_data/roommutes', 'mod'],
  ['app_data/roommutes/$own', 'own', 'mod'],
  ['app_data/roomleagues', 'in'],
  ['app_data/roomleagues/$league', '', 'owner'],
  ['app_data/roomwatch/$match/$own', 'own', 'own', isMark],

  // Pictures and facts that editors put over the automatic ones
  ['app_data/photoreports', 'photo'],
  ['app_data/photoreports/$player', 'in', 'photo'],
  ['app_data/photoreports/$player', '', 'in', filesPhotoReport],
  ['app_data/photoflags|playerphotos|playerblobs|starpicks|starblobs', 'in'],
  ['app_data/photoflags|playerphotos|playerblobs|starpicks|starblobs/$id', '', 'photo'],
  ['app_data/starlog', 'photo'],
  ['app_data/starlog/$club', '', 'photo'],
  ['app_data/clubart|clubartblobs|clubfacts|celebrations|celebblobs', 'in'],
  ['app_data/clubart|clubartblobs|clubfacts|celebrations|celebblobs/$id', '', 'photo'],
  ['app_data/cardstyles', 'in'],
  ['app_data/cardstyles/$scope', '', 'photo'],
  ['app_data/fxassets', 'all'],
  ['app_data/fxassets/$slot', '', 'photo'],
  ['app_data/rivalrymedia|rivalryblobs', 'in'],
  ['app_data/rivalrymedia|rivalryblobs/$rivalry', '', 'rivalry'],

  // Sounds, brand and app controls: open pages watch them before sign-in
  ['app_data/soundmeta', 'all', 'owner'],
  ['app_data/sounds', 'all'],
  ['app_data/sounds/$slot', '', 'owner'],
  ['app_data/branding', 'all', 'owner'],
  ['app_data/branding/matchvideos/$match', '', 'mod'],
  ['app_data/brandicons', 'all'],
  ['app_data/brandicons/$size', '', 'owner'],

  // Roles
  ['app_data/photoeditors', 'in'],
  ['app_data/photoeditors/$key', '', 'owner'],
  ['app_data/roles', 'in'],
  ['app_data/roles/$role', '', 'owner'],

  // Games
  ['app_data/games/demo', 'owner', 'owner'],
  ['game_domino/rooms', 'team'],
  ['game_domino/hands/$room/$own', 'own'],
  ['game_domino/presence/$room/$own', 'own', 'own', isSwitch],

  // Error reports
  ['errorlog', 'owner', 'owner', removes],
];
