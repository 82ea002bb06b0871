/*
 * Describes each category of line as a topic: its moment, its voice, its greatest length and how
 * often placeholders occur in it. The shared lengths and placeholder rules come first, `topic`
 * joins them with the two descriptions, and `TOPICS` groups the results by subject. No line is
 * chosen or filled here: `spokenLine` puts in the names and numbers. The keys are the same letters
 * and digits that `talkCategory` and `threadReply` work with, so a category renamed here has to be
 * renamed there too.
 */
import type { Lang } from './layers';

/**
 * What there is to say at the table: when, by whom, and with which names and numbers in it. The
 * words themselves are in `lines/`.
 */

/** In how many lines of a list a placeholder appears; one that the list doesn't name appears in none. */
export const USES = {
  // Each entry turns the length of a list into the least and the greatest number of its lines that
  // have the placeholder. Both bounds count as allowed, or `all` could not be met.
  all: (lines: number) => [lines, lines],
  // Ten lines give 8 to 10. With two lines or fewer the lower bound is zero or negative and asks
  // for nothing.
  nearly: (lines: number) => [lines - 2, lines],
  // Half is rounded up: five lines give 3 to 5, four lines give 2 to 4.
  most: (lines: number) => [Math.ceil(lines / 2), lines],
  // Five lines give 1 to 3, so three of five satisfies both this and `most`. The list needs at
  // least one line: for an empty one the range would be 1 to 0.
  some: (lines: number) => [1, Math.ceil(lines * 0.6)],
  // The lower bound of zero lets a list do without the placeholder. Five lines and eight lines
  // both allow up to two.
  few: (lines: number) => [0, Math.ceil(lines / 4)],
} as const satisfies Record<string, (lines: number) => [number, number]>;

/**
 * These are the keys that `spokenLine` has values for; a placeholder with another name would stay
 * in the line, braces included. `d` and `t` are filled only for narrated ids, `d` when the event
 * has `a`, `t` when it has both `a` and `b`. Anywhere else they become empty strings, so they
 * belong in topics of the `n` family.
 */
export type Placeholder = 'name' | 'n' | 'm' | 'd' | 't' | 'v';
/**
 * `satisfies` keeps the literal keys of `USES`, so a misspelt frequency fails to compile;
 * annotating `USES` as a Record would let any string through here.
 */
export type Uses = Partial<Record<Placeholder, keyof typeof USES>>;

/** The longest line in characters, with placeholders as written. */
export type Lengths = Record<Lang, number>;

interface TopicUses {
  /**
   * Left out for topics whose lines have no placeholders, such as the chips that people send.
   */
  uses?: Uses;
  /** Where a tier, or Arabic, differs. */
  fun?: Uses;
  savage?: Uses;
  /**
   * A topic may set this together with `savage`, as `nc` does, so whoever reads the rules has to
   * decide which one holds for a savage Arabic list.
   */
  ar?: Uses;
}

export interface Topic extends TopicUses {
  moment: string;
  /** Who speaks, and to whom. */
  voice: string;
  /**
   * One limit per language for the whole topic, shared by its tiers.
   */
  longest: Lengths;
}

/**
 * Spreading an undefined `uses` adds nothing, so such a topic simply lacks the fields. The spread
 * is shallow: topics built from the same constant share its inner objects, and changing one in
 * place would change them all.
 */
const topic = (moment: string, voice: string, longest: Lengths, uses?: TopicUses): Topic => ({
  moment,
  voice,
  longest,
  ...uses,
});

/**
 * A spoken line can be longer than its limit, since `{name}` counts as six characters here but
 * `calledName` allows 14: an English line of 53 with one name may grow to 61 before flavours are
 * added.
 */
const CORE: Lengths = { en: 53, ar: 48 };
const HABIT: Lengths = { en: 50, ar: 47 };
const ROUND: Lengths = { en: 56, ar: 50 };
const BLAME: Lengths = { en: 45, ar: 40 };
const REPLY: Lengths = { en: 43, ar: 36 };
/**
 * Chips have the tightest limits of all, in both languages.
 */
const CHIP: Lengths = { en: 31, ar: 25 };

/**
 * The usual choice when a line is said to one player. `v` needs nothing from the event's numbers:
 * `spokenLine` derives it from the language, `n` and the seat.
 */
const NAMED: TopicUses = { uses: { name: 'most' }, savage: { v: 'some' } };
const RARELY_NAMED: TopicUses = { uses: { name: 'few' }, savage: { v: 'some' } };
/**
 * The empty `fun` is a statement of its own, that friendly lists name no placeholder. Without it
 * this would be the same as `RARELY_NAMED`.
 */
const UNNAMED_IN_FUN: TopicUses = { ...RARELY_NAMED, fun: {} };
/**
 * What `n` sounds like depends on the category: `p` and `q` speak it as the name of a tile number,
 * while the pips of `n` in `roundEnds` come out as digits.
 */
const NUMBERED: TopicUses = { uses: { name: 'most', n: 'all' }, savage: { v: 'some' } };
/**
 * For passes and leads, which are spoken as digits. A few lines may do without the count: in a
 * list of five, at least three must have it.
 */
const COUNTED: TopicUses = { uses: { name: 'most', n: 'nearly' }, savage: { v: 'some' } };
/**
 * Has no `name`, because the topics that use it speak to nobody; without an addressee `{name}`
 * would be filled with an empty string and leave a gap.
 */
const OF_ONE_NUMBER: TopicUses = { uses: { n: 'all' }, savage: { v: 'some' } };

/** In narration and back-talk a savage line often calls names where others say the name. */
const CALLING: Uses = { name: 'some', v: 'some' };
/**
 * For the back-talk, which has no numbers to mention: `threadReply` hands `botSay` only the tone's
 * category and the state of the talk.
 */
const CALLED: TopicUses = { uses: { name: 'most' }, savage: CALLING };
/**
 * The number is always spoken by its tile name, since narrated ids start with `n`: a 0 is said as
 * "blank" in English, capitalised if it opens the line.
 */
const TOLD_ONE: TopicUses = { uses: { name: 'most', n: 'all' }, savage: CALLING };
/**
 * `n` is filled from the event's `a` and `m` from its `b`, so events for these topics have to
 * carry both; a missing one would silently become an empty string.
 */
const TOLD_TWO: TopicUses = { uses: { name: 'most', n: 'all', m: 'all' }, savage: CALLING };
/**
 * The number is a detail here, as the player can use neither end: in a list of eight at most two
 * lines mention it, and none has to.
 */
const SHUT_OUT: TopicUses = { uses: { name: 'most', n: 'few' }, savage: CALLING };

/** The topics of each subject. One letter: a table category. Two: the family (u for chips) and its category. */
export const TOPICS: Record<string, Record<string, Topic>> = {
  openings: {
    4: topic('a new round of the game is dealt', 'any bot, to nobody', ROUND),
    s: topic('a game starts', 'any bot, to nobody', CORE),
    i: topic('the double six has opened the game', 'an opponent, to the opener', ROUND, NAMED),
    no: topic(
      'the deal: this player must open the game with a double',
      'an opponent, to the opener',
      ROUND,
      { uses: { name: 'most', d: 'most' } },
    ),
  },
  plays: {
    b: topic(
      'own side played a double, won the round or is down to one tile',
      'own side, boasting',
      CORE,
    ),
    e: topic(
      'an opponent played a double or won the round',
      'an opponent, to that player',
      CORE,
      NAMED,
    ),
    k: topic('own side played the blank double', 'own side, delighted', CORE),
    h: topic('an opponent played the blank double', 'an opponent, to that player', CORE, NAMED),
    w: topic(
      'an opponent is down to one tile',
      'an opponent, to that player, alarmed',
      CORE,
      NAMED,
    ),
  },
  passes: {
    3: topic(
      "a person's third, fifth … pass of the round; {n} counts them",
      'an opponent, to the passer',
      ROUND,
      COUNTED,
    ),
    g: topic('own side has to pass', 'the passer or its partner', CORE),
    m: topic('an opponent has to pass', 'an opponent, to the passer', CORE, NAMED),
    u: topic('an opponent draws from the boneyard', 'an opponent, to the drawer', CORE, NAMED),
    p: topic(
      'an opponent passes once more on the same number; {n} names it',
      'an opponent, to the passer',
      CORE,
      NUMBERED,
    ),
  },
  wins: {
    2: topic(
      'own side leads by 90 points or more; {n} is the lead',
      'the leading side, to a person behind',
      ROUND,
      COUNTED,
    ),
    v: topic('own side won the game', 'the winning side', CORE),
    d: topic('the others won the game', 'a loser, to the winner', CORE, NAMED),
    o: topic(
      'own side won its second or later round in a row; {n} counts them',
      "the winner's partner",
      CORE,
      { uses: { n: 'most' }, savage: { v: 'few' }, ar: { name: 'few' } },
    ),
    l: topic(
      'the others won their second or later round in a row; {n} counts them',
      'an opponent, to the winner',
      CORE,
      { uses: { name: 'most', n: 'some' }, savage: { v: 'some' } },
    ),
  },
  explanations: {
    na: topic('I had no other move', 'the mover, to nobody', ROUND, { savage: { v: 'some' } }),
    nb: topic(
      'I got rid of a double: {n} its number, {d} its name',
      'the mover, to nobody',
      ROUND,
      { uses: { n: 'all' }, ar: { d: 'all' } },
    ),
    nc: topic(
      'I dumped my heaviest tile: {n} and {m} its numbers, {t} its name',
      'the mover, to nobody',
      ROUND,
      { uses: { n: 'all', m: 'all' }, savage: { v: 'some' }, ar: { t: 'all' } },
    ),
    nd: topic(
      'the next player has neither open number, {n} nor {m}',
      'the mover, to the next player',
      ROUND,
      TOLD_TWO,
    ),
    ne: topic(
      'the next player lacks one open number, {n}',
      'the mover, to the next player',
      ROUND,
      TOLD_ONE,
    ),
    nf: topic(
      'I opened {n} because I hold three or more of it',
      'the mover, to nobody',
      ROUND,
      OF_ONE_NUMBER,
    ),
    ng: topic(
      'I opened {n} for my partner, who keeps playing it',
      'the mover, to nobody',
      ROUND,
      OF_ONE_NUMBER,
    ),
  },
  readings: {
    nh: topic(
      '{n} is dead: all seven of its tiles are on the table',
      'any other bot, to nobody',
      ROUND,
      OF_ONE_NUMBER,
    ),
    nl: topic(
      'one last tile of {n} is out there',
      'any other bot, to nobody',
      ROUND,
      OF_ONE_NUMBER,
    ),
    ni: topic(
      'a pass with {n} at both ends: the passer has none of it',
      'an opponent, to the passer',
      ROUND,
      TOLD_ONE,
    ),
    nj: topic(
      'a pass at {n} and {m}: the passer has neither',
      'an opponent, to the passer',
      ROUND,
      TOLD_TWO,
    ),
    nk: topic(
      'after a pass, a guess: the passer must be sitting on plenty of {n}',
      'an opponent, to the passer',
      ROUND,
      TOLD_ONE,
    ),
    nm: topic(
      'the mover shut out their own partner; {n} is one of the ends',
      'an opponent, to the mover',
      ROUND,
      SHUT_OUT,
    ),
    nn: topic(
      'you shut me out, partner: I can play neither end; {n} is one of them',
      "the mover's partner, to the mover",
      ROUND,
      SHUT_OUT,
    ),
  },
  habits: {
    a: topic(
      'this player always throws the heaviest tile first',
      'an opponent, to that player',
      HABIT,
      NAMED,
    ),
    c: topic(
      'this player plays light tiles and saves the heavy ones',
      'an opponent, to that player',
      HABIT,
      NAMED,
    ),
    q: topic(
      'this player plays {n} whenever there is a choice',
      'an opponent, to that player',
      HABIT,
      NUMBERED,
    ),
    y: topic(
      'this player moves at once, without thinking',
      'an opponent, to that player',
      HABIT,
      NAMED,
    ),
    t: topic(
      'this person took more than twelve seconds over a move',
      'an opponent, to that player',
      CORE,
      NAMED,
    ),
  },
  roundEnds: {
    n: topic(
      'this loser was left with the most pips; {n} counts them (20 or more)',
      'an opponent, to that player',
      HABIT,
      NUMBERED,
    ),
    j: topic(
      'this player was one tile from going out, and lost the round',
      'an opponent, to that player',
      HABIT,
      NAMED,
    ),
    z: topic(
      'the table is blocked and lost, and the speaker still holds the blank double',
      'that loser, to a winner',
      ROUND,
      NAMED,
    ),
    f: topic(
      'the table is blocked, and own side wins the count',
      'a winner, to a loser',
      ROUND,
      NAMED,
    ),
    x: topic(
      'the table is blocked, and own side loses the count',
      'a loser, to a winner',
      ROUND,
      NAMED,
    ),
  },
  chips: {
    ua: topic('brag: the game is mine', 'a person, to the table', CHIP),
    ub: topic('insult: hits back', 'a person, to the table', CHIP),
    uc: topic('friendly: praise, thanks', 'a person, to the table', CHIP),
    ud: topic('taunt: is that all?', 'a person, to the table', CHIP),
    ue: topic('laughter', 'a person, to the table', CHIP),
    uf: topic('respect for a play', 'a person, to the table', CHIP),
    ug: topic('a bet, a rematch', 'a person, to the table', CHIP),
    uh: topic('calm down and play on', 'a person, to the table', CHIP),
    ui: topic('somebody cheats', 'a person, to the table', CHIP),
    uj: topic('somebody is only lucky', 'a person, to the table', CHIP),
  },
  answers: {
    5: topic('answers a boast', 'an opponent', REPLY, UNNAMED_IN_FUN),
    6: topic('answers an insult', 'an opponent', REPLY, UNNAMED_IN_FUN),
    7: topic('answers a friendly word', 'an opponent', REPLY, RARELY_NAMED),
    8: topic('answers a taunt', 'an opponent', REPLY, RARELY_NAMED),
    r: topic('a comeback to an emoji or a quick word', 'an opponent, to its sender', CORE, NAMED),
  },
  backTalk: {
    te: topic('answers a laugh', 'an opponent', ROUND, CALLED),
    tf: topic('answers respect', 'an opponent', ROUND, CALLED),
    tg: topic('answers a bet or a rematch', 'an opponent', ROUND, CALLED),
    th: topic('answers "calm down, play"', 'an opponent', ROUND, CALLED),
    ti: topic('answers "you cheat"', 'an opponent', ROUND, CALLED),
    tj: topic('answers "you are lucky"', 'an opponent', ROUND, CALLED),
  },
  gifts: {
    0: topic(
      'my own bad move gave the round away',
      'the giver, to a winner',
      REPLY,
      UNNAMED_IN_FUN,
    ),
    1: topic('my partner threw our round away', "the giver's partner, to the giver", BLAME, NAMED),
    9: topic(
      'this player threw the round away: thanks for the gift',
      'an opponent, to the giver',
      REPLY,
      RARELY_NAMED,
    ),
  },
};
