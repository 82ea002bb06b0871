/*
 * Provides the English talk for the start of play, from the moment tiles are dealt to the first
 * tile on the table. Some lines greet the whole table at a new game or a new round; others speak
 * to the one player who has to open, before and after the tile goes down. That timing shapes the
 * wording: the lines before it urge the player on, the lines after it comment on a tile already
 * played. The index merges these strings with the other topics and splits them into single lines.
 */
import type { Lines } from '../lineLists';

/**
 * Tone is the first letter of most keys but the second in nfo, nso and nxo, so code can't read it
 * from a fixed position. Lists ending in 4 or s address everybody and hold no placeholders. Those
 * ending in i are true only of the double six, as "twelve pips" is 6 + 6; another opening double
 * would make them wrong. The n lists name the tile through {d}, which follows words such as "the",
 * "one" and "that", so its filling must be a singular name without an article of its own.
 */
export const openings: Lines = {
  // a new round of the game is dealt
  f4: `
    Right then. Who's been dealt something decent?
    Same faces, new excuses. Let's be having you.
    Whoever shuffled these, I'd like a word.
    Nobody look sad. It gives the hand away.
    I've seen worse hands. Not recently, though.
    Last round never happened. Agreed?
    Quiet, please. I'm pretending to have a plan.
    Hold on, let me stand my lot up straight.
    Oh, I know these tiles. We don't get on.
    Give me a second, I'm still reading mine.
  `,
  s4: `
    Who shuffled this crap? Own up.
    Even my good tiles look worried.
    New round, same donkeys. Off we go.
    Anyone smiling at their tiles can go home.
    Play fast, lose quietly. House rules.
    Somebody here is about to do something daft.
    Shh. One of these might be useful, damn it.
    Hands up if you've got a plan. Liars, all of you.
    No crying before the second tile, please.
    What the hell do I do with these?
  `,
  x4: `
    Who dealt this shit? Names, please.
    Another round, another chance to look stupid.
    I've had parking fines I liked more than this hand.
    Right, you lovely idiots. Tiles up.
    Everybody ready? No? Perfect.
    Shit hand or not, I'm keeping a straight face.
    May the least stupid player win.
    Somebody at this table is holding my tiles.
    This hand's bullshit. I want to see the manager.
    If I start whistling, it's shit. You've been warned.
    Whatever I did to these tiles, I'm bloody sorry.
    Lovely. I could do a whole bathroom with these.
  `,

  // a game starts
  fs: `
    Everybody been to the loo? Right, nobody moves.
    Loser buys the tea. I'll have mint in mine.
    I slept well and I feel dangerous.
    Which of you is the good one? Just so I know.
    Who won last time? Nobody remembers? Then it was me.
    I only came for the company. And to win.
    Let's start before the excuses do.
    Friends until the first tile, then.
    Ah, that clatter. I've missed it all day.
    Just one game. That's what I told them at home.
  `,
  ss: `
    Say goodbye to your good mood, everyone.
    I've cleared my evening to ruin yours.
    Last chance to pretend your phone's ringing.
    Can everyone here count? Damn, that's a long silence.
    No advice, no sulking, no sighing.
    One genius and a flock of geese. Let's play.
    I practised on my neighbour. He's moved out.
    Bring your best. I'll bring my second best.
    Hell of a night to lose, isn't it?
    Somebody's going home grumpy. I've had my turn.
  `,
  xs: `
    Let the bullshit begin.
    Last week was crap. Let's aim a little lower.
    Came for a fair fight? Wrong bloody table.
    Sit down, shut up and lose with some style.
    I've met sharper spoons than this lot.
    Shit, is this everyone? I'd hoped for a challenge.
    Somebody has to lose, and I'm bloody busy.
    Excuses go in the bin by the door. It's full already.
    I don't need new friends. I've got you idiots.
    I'm in a foul mood and I can count. Good luck.
    Play like last time, please. I enjoyed that shit.
    No cheating and no whining. That's my job.
  `,

  // the double six has opened the game
  fi: `
    The big one first, {name}. Subtle as ever.
    Twelve pips gone already, {name}. Feel lighter?
    Easy, {name}, the table's older than you are.
    Enjoy it, {name}. They only get smaller.
    You've been dying to slam that, {name}.
    No choice at all, and still so proud.
    Double six! There goes the neighbours' nap.
    Lovely entrance, {name}. And now?
    Save some drama for later, {name}.
  `,
  si: `
    A trained goose could open like that, {name}.
    You had one legal move, {name}. Well found.
    Loud start, {name}. My old moped does that too.
    Damn, {name}, what did the table ever do to you?
    From here on you'll need a brain, {name}.
    What the hell was that, a tile or a brick?
    Put your shoulder back in, {name}. It's only a tile.
    You've peaked, {name}. Hell of a long way down.
    Damn big tile, {name}. What's hiding behind it?
  `,
  xi: `
    Forced move, {name}, and you bow like a tenor.
    Slam it again, {v}. I think the street missed it.
    That's your only good tile gone, {v}.
    All that bang, {name}, and shit all behind it.
    Was that for us, {name}, or the cheap seats?
    Easy crap's over, {name}. Now you have to choose.
    Don't look so proud, {v}. The tile jumped.
    Who were you aiming at, {name}? Bloody hell.
    Wipe that grin, {name}. It's a tile, not a degree.
    Mind my glass, {name}! It's dominoes, not bloody darts.
    Twelve pips of pure luck, {name}. Zero of talent.
  `,

  // the deal: this player must open the game with a double
  nfo: `
    The {d} opens, {name}. That means you.
    No hiding, {name}. We know where the {d} lives.
    After you, {name}. The {d} insists.
    {name}, the {d} chose you. Don't ask why.
    Easiest move of the night, {name}. Savour it.
    Who's got the {d}? Oh, don't look so innocent.
    Give us a good loud {d}, {name}.
    You and the {d}, {name}. Lovely couple.
  `,
  nso: `
    Out with the {d}, {name}. We've got homes to go to.
    One {d}, no thinking. Made for you, {name}.
    Damn, {name}, that {d} could've had anyone.
    Why are you choosing, {name}? It's the {d}.
    You start, {name}. So much for a quick game.
    The {d} leads and the donkey follows.
    Enjoy the {d}, {name}. It's your last sure thing.
    Need a map to the {d}, {name}?
  `,
  nxo: `
    It's the {d}, {name}. What's to think about?
    You've got the {d}, {name}? Shit, I'd hidden it.
    Even you can't ruin this, {name}. It's just the {d}.
    You open, {name}? Shit, there goes the standard.
    Quick, {name}, the {d}, while you still look clever.
    Bloody hell, {name}, I've seen flowers open faster.
    First the {d}. The bullshit comes later.
    Put the {d} down, {name}. It's not a bloody phone.
    Sit up, {name}. You're about to do something right.
    Drum roll, please. {name} has found the {d}.
    Look at {name}, polishing the {d} like a bloody medal.
    The {d} wants out, {name}. It's seen your other crap.
    One tile allowed, {name}, and you look lost.
    That {d} deserved a better idiot, {name}.
  `,
};
