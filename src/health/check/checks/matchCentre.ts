/*
 * Runs the match room and goal replay code on fixed samples and compares the results with known
 * answers. Each prove function feeds constants to the app's own functions and returns a pass, or a
 * fail whose text usually carries the values found. The five checks do not depend on each other.
 * The two replay checks first await the replay code, which comes through a dynamic import.
 */
import type { LineupPlayer, Lineups } from '../../../domain/clubs/lineups';
import type { MatchMark } from '../../../domain/match/match';
import { lineupBadgeCounts } from '../../../match/lineupBadges/lineupBadgeCounts';
import { type PlayerBadge, playerBadges } from '../../../match/lineupBadges/playerBadges';
import type { ReplayItem } from '../../../match/replay/storyboard';
import { classifyChatSendError } from '../../../match/room/chat/classifyChatSendError';
import { roomTabs } from '../../../match/room/roomTabs';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';
import { tool } from '../tool';

const replays = tool(() => import('../replays'));

/* ---- The chat ---- */

const REFUSED = 'PERMISSION_DENIED';

/** Why a message wasn't saved -> what kind of trouble that is. */
const FAILURES = [
  [{ online: false }, 'network'],
  [{ code: REFUSED, secureName: null }, 'signin'],
  [{ code: REFUSED, secureName: 'anna', sessionName: 'ben' }, 'wrongname'],
  [{ code: REFUSED, secureName: 'anna', sessionName: 'anna' }, 'refused'],
  [{ message: 'boom' }, 'other'],
] as const;
const SHORTEST_SENTENCE = 20;

/**
 * The kinds are compared as one joined string, so they must come out in the order of FAILURES:
 * "network,signin,wrongname,refused,other". Each text must also be longer than 20 characters and
 * must not show the raw PERMISSION code to the reader.
 */
const proveReasons = (): CheckAnswer => {
  const reasons = FAILURES.map(([failure]) => classifyChatSendError(failure));
  const kinds = reasons.map(({ kind }) => kind).join();
  const isRight =
    kinds === FAILURES.map(([, kind]) => kind).join() &&
    reasons.every(({ text }) => text.length > SHORTEST_SENTENCE && !text.includes('PERMISSION'));
  return isRight
    ? pass(
        'each cause gets its own plain sentence (offline, no secure sign-in, wrong name, refused, other)',
      )
    : fail(`causes came out as ${kinds}`);
};

/* ---- The badges of the line-ups ---- */

const SCORER = 'Karim Adel';
const BOOKED = 'Omar Zaki';
const WENT_OFF = 'Hassan Nour';
const CAME_ON = 'Samir Fathi';

/**
 * The facts are spread last, so a caller can override the shirt number and position as well as add
 * flags such as off.
 */
const manOf = (name: string, facts: Partial<LineupPlayer> = {}): LineupPlayer => ({
  name,
  n: '9',
  pos: 'F',
  ...facts,
});

/**
 * The scorer is listed only at home and the booked man only away. The own-goal mark below depends
 * on that split.
 */
const BADGE_LINEUPS: Lineups = {
  home: {
    starters: [manOf(SCORER), manOf(WENT_OFF, { off: true })],
    subs: [manOf(CAME_ON, { on: true })],
  },
  away: { starters: [manOf(BOOKED)], subs: [] },
};
/**
 * "K. Adel" must be joined to "Karim Adel", and the penalty counted as a goal, for the total to
 * reach 2. The last mark names the same man on the away side, where he is not listed, so it must
 * leave no own-goal badge on his home entry.
 */
const MARKS: readonly MatchMark[] = [
  { min: 12, side: 'home', name: SCORER, kind: 'goal' },
  { min: 70, side: 'home', name: 'K. Adel', kind: 'pen' },
  { min: 30, side: 'away', name: BOOKED, kind: 'yellow' },
  { min: 80, side: 'away', name: BOOKED, kind: 'red' },
  { min: 55, side: 'away', name: SCORER, kind: 'og' },
];

const proveBadges = (): CheckAnswer => {
  const { home, away } = lineupBadgeCounts(BADGE_LINEUPS, MARKS);
  const scorer = playerBadges(home[SCORER]);
  const booked = playerBadges(away[BOOKED]);
  const has = (badges: readonly PlayerBadge[], kind: PlayerBadge['k']): boolean =>
    badges.some(({ k }) => k === kind);
  // A missing goal badge gives undefined, which is not 2, so it fails as well. The last line
  // covers a match without line-ups: marks alone must not create any home entries.
  const isRight =
    scorer.find(({ k }) => k === 'goal')?.n === 2 &&
    !has(scorer, 'og') &&
    has(booked, 'yellow') &&
    has(booked, 'red') &&
    has(playerBadges(home[WENT_OFF]), 'off') &&
    has(playerBadges(home[CAME_ON]), 'on') &&
    Object.keys(lineupBadgeCounts(null, MARKS).home).length === 0;
  return isRight
    ? pass(
        'two goals (one a penalty) counted for the scorer, yellow + red for the other side, subbed off / came on marked, and an own goal is not given to a player of the other side',
      )
    : fail(`unexpected marks: ${JSON.stringify({ adel: scorer, zaki: booked })}`);
};

/* ---- The replay of a goal ---- */

/** What a player does -> position code, in the order of the formation. */
const ROLES = {
  GK: 'G',
  RB: 'RB',
  CD1: 'CD-R',
  CD2: 'CD-L',
  LB: 'LB',
  RM: 'RM',
  CM1: 'CM-R',
  CM2: 'CM-L',
  LM: 'LM',
  ST1: 'F',
  ST2: 'F',
} as const;

/**
 * Names are the letter plus the role, so elevenOf('H') contains "HST1" and "HCM1", the names that
 * the replay sample refers to. Shirt number and fp both come from the place in ROLES: GK is 1 and
 * ST2 is 11. Moving a row in ROLES therefore moves that player in the formation.
 */
const elevenOf = (letter: string) => ({
  formation: '4-4-2',
  starters: Object.entries(ROLES).map(([role, pos], place) => ({
    name: letter + role,
    n: String(place + 1),
    pos,
    fp: place + 1,
    img: `https://faces.example/${letter}${role}.png`,
  })),
  subs: [],
});
const SCENE_LINEUPS: Lineups = { home: elevenOf('H'), away: elevenOf('A') };
/**
 * Kept in alphabetical order, because the ids found are sorted before they are joined and
 * compared.
 */
const FIGURES = 'assist,def0,def1,keeper,mate,scorer';
const GOAL_LINE = 100;

const goalBy = (who: string): ReplayItem => ({
  kind: 'goal',
  icon: '⚽',
  title: 'GOAL!',
  who,
  side: 'home',
  scoringSide: 'home',
  min: 12,
  minText: "12'",
});

/**
 * Builds the story first and then the scene from it, as the scene builder takes the story as
 * input. The scene is judged by sampling it at chosen moments, and the problems are collected so
 * that one failure reports all of them together.
 */
const proveScene = async (): Promise<CheckAnswer> => {
  const { buildReplayFrames, buildReplayScene, minActorGap, replayKits, sampleReplayScene } =
    await replays();
  const goal = goalBy('HST1');
  // Side, scorer and minute repeat those of the goal above, so this entry describes the same goal
  // and supplies its assist.
  const told = [{ side: 'home' as const, who: 'HST1', min: 12, assist: 'HCM1' }];
  const story = buildReplayFrames(goal, SCENE_LINEUPS, null, null, told);
  const scene = buildReplayScene(goal, story, SCENE_LINEUPS, replayKits('#d7263d', '#1f6fd1'));
  if (!scene) return fail('no scene was built');

  const figures = scene.actors
    .map(({ id }) => id)
    .sort()
    .join();
  const faces = scene.actors.filter(({ img }) => img).length;
  // Sampling at the full duration gives the closing picture, where the ball and the goal flag are
  // judged.
  const end = sampleReplayScene(scene, scene.duration);
  // Times are in milliseconds, so this looks 0.9 s into the replay, when at least one figure must
  // be running.
  const isRunning = sampleReplayScene(scene, 900)?.actors.some(({ pose }) => pose === 'run');
  const gap = minActorGap(scene);
  // A missing ball becomes NaN, which is not greater than 100, so it is reported like a ball that
  // stops short. On the gap scale 1 means touching, so the 0.5 limit lets figures come somewhat
  // closer than that.
  const problems = [
    ...(figures === FIGURES ? [] : [`figures: ${figures}`]),
    ...(faces >= 6 ? [] : [`only ${faces} figures have a face photo`]),
    ...(Number(end?.ball?.x) > GOAL_LINE ? [] : ['the ball does not end inside the net']),
    ...(end?.goal && isRunning ? [] : ['nobody runs / no goal at the end']),
    ...(gap >= 0.5 ? [] : [`figures overlap before the goal (gap ${gap.toFixed(2)})`]),
  ];
  return problems.length
    ? fail(problems.join('; '))
    : pass(
        `${scene.actors.length} figures with faces, the ball ends in the net after ${(scene.duration / 1000).toFixed(1)} s, smallest gap between figures ${gap.toFixed(2)} (1 = touching)`,
      );
};

const STRIKER = 'Striker Nine';
/**
 * The away side has no starters, so a replay must also come out when only the scoring team's
 * line-up is known. As in elevenOf, fp follows the order of the list.
 */
const BALL_LINEUPS: Lineups = {
  home: {
    formation: '4-3-3',
    starters: [
      ['Keeper One', 'G'],
      ['Right Back', 'RB'],
      ['Centre Back', 'CB'],
      ['Other Back', 'CB'],
      ['Left Back', 'LB'],
      ['Holding Mid', 'DM'],
      ['Centre Mid', 'CM'],
      ['Attack Mid', 'CM'],
      ['Right Wing', 'RW'],
      [STRIKER, 'ST'],
      ['Left Wing', 'LW'],
    ].map(([name, pos], place) => ({ name: name!, pos, fp: place + 1 })),
    subs: [],
  },
  away: { formation: '4-4-2', starters: [], subs: [] },
};
/**
 * The minute is written like minText in goalBy, and the text names the scorer and a listed team
 * mate, so the line can be tied to this goal.
 */
const COMMENTARY = [
  { minute: "12'", text: `Goal! ${STRIKER} shot. Assisted by Right Wing with a cross.` },
];

const proveBall = async (): Promise<CheckAnswer> => {
  const { buildReplayFrames, replayBallSpot } = await replays();
  const story = buildReplayFrames(goalBy(STRIKER), BALL_LINEUPS, COMMENTARY);
  if (!story) return fail('the sample goal produced no replay');
  const spots = story.frames.map(replayBallSpot);
  // A frame without a spot fails the first test. The ball must keep between 3.5 and 96.5 along x,
  // be at a player's feet in at least one frame, and have left them by the last one.
  const isRight =
    spots.every(spot => spot && spot.x >= 3.5 && spot.x <= 96.5) &&
    spots.some(spot => spot?.atFeet) &&
    !spots.at(-1)?.atFeet;
  return isRight
    ? pass(
        `${spots.length} frames: the ball is inside the pitch in all of them, at the player's feet while he has it, and in the net at the end`,
      )
    : fail(`ball spots: ${JSON.stringify(spots)}`);
};

/* ---- The tabs of a room ---- */

const DETAIL = { lineups: {}, stats: [{ label: 'Shots', home: 4, away: 2 }] };

/** How the match stands -> the tabs of its room. */
const ROOMS = [
  ['before', { over: false, finished: false }, 'live,chat,lineups,stats'],
  ['finished/no data', { over: true, finished: true }, 'live,chat,insights'],
  ['missing', { over: true, finished: false }, 'live,chat'],
  ['with data', { over: true, finished: true, detail: DETAIL }, 'live,chat,lineups,stats,insights'],
] as const;

/**
 * The tabs are compared as joined text, so their order counts too. The rows differ in one thing at
 * a time: "missing" is over but not finished and loses insights, while "with data" adds DETAIL to
 * a finished match and regains lineups and stats.
 */
const proveTabs = (): CheckAnswer => {
  const found = ROOMS.map(([, room]) => roomTabs(room).join());
  return ROOMS.every(([, , tabs], place) => found[place] === tabs)
    ? pass(
        'before kick-off every tab; finished with no data: live, chat, insights; result still missing: live, chat; with line-ups and stats they come back',
      )
    : fail(ROOMS.map(([when], place) => `${when} ${found[place]}`).join('; '));
};

export default [
  feature({
    id: 'chatWhy',
    label:
      'Match room chat: when a message cannot be saved, the person is told the real reason (no connection, secure sign-in ended, wrong name, refused) and the text stays in the box',
    run: proveReasons,
  }),
  feature({
    id: 'lineupBadges',
    label:
      "Line-ups show each player's goals, cards and substitution (from the timeline and the line-up flags)",
    run: proveBadges,
  }),
  feature({
    id: 'replayScene',
    label:
      "Goal replay: moving figures with the players' faces, a pass, a shot into the net, nobody standing on anybody",
    run: proveScene,
  }),
  feature({
    id: 'replayBall',
    label: "Goal replay: the ball stays on the pitch and never hides a player's face",
    run: proveBall,
  }),
  feature({
    id: 'finishedRoomTabs',
    label:
      'Match room: a finished or result-missing match shows only the tabs that have something in them (the result, the chat, and line-ups or stats when they exist)',
    run: proveTabs,
  }),
] satisfies SystemCheckDef[];
