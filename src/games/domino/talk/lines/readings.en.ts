/*
 * Supplies English remarks that draw a conclusion from the tiles on the table or from a pass,
 * rather than cheer or mock a move. Keys have three letters: a fixed n, then the f, s or x
 * roughness, then the situation. The n keeps them apart from the two-letter keys for plays, where
 * fh is about an opponent's blank double while nfh is about a dead number. The facts behind a
 * remark must be worked out before a block is chosen, since the text states them outright and
 * checks nothing. readings.ar.ts declares the same 21 keys in the same order, so a renamed key
 * affects both.
 */
import type { Lines } from '../lineLists';

/**
 * The sums assume a set running from blank to six, where a number is on seven tiles. One left
 * therefore means six down, and two different numbers cover 7 + 7 - 1 = 13 tiles, as one nsj line
 * says, because a single tile carries both. With equal ends that sum fails, so the i blocks handle
 * them. A pass proves what is lacking; the k blocks only guess at what is held. In the m blocks an
 * opponent teases the mover, in the n blocks the partner complains. Plurals add a bare s: "6"
 * gives "6s", but "six" would give "sixs".
 */
export const readings: Lines = {
  // {n} is dead: all seven of its tiles are on the table
  nfh: `
    A minute's silence for the {n}s, please.
    That's seven {n}s. Closed for the season.
    If anybody's hoping for a {n}, stop hoping.
    We've run out of {n}s. The kitchen apologises.
    {n} is finished, everyone. Try the other side.
    Lights off at the {n} end. Nobody's coming.
    All seven {n}s in one place. What a reunion.
    So long, {n}s. You were a good crowd.
  `,
  nsh: `
    {n} is dead, and half of you look guilty.
    Stop staring at the {n}. It's a wall now.
    Any donkey can count seven {n}s. Please do.
    Who killed the {n}? Not that I'm complaining.
    One end's gone to hell. There isn't a {n} left.
    Waiting for an eighth {n}? Get comfortable.
    Bury the {n}s. Some of us are still playing.
    No more {n}s. I hope nobody had a plan.
  `,
  nxh: `
    {n} is dead. Shit funeral, nobody brought cake.
    All seven {n}s are down, {v}. Counting is free.
    Which idiot's still polishing a plan with a {n} in it?
    Put a plant on the {n} end. Bloody lovely spot.
    No more {n}s. What's left is crap and hope.
    Seven {n}s, all on the table. Do keep up, {v}.
    Any last words for the {n}? No? Cold table.
    Whoever needed a {n}: tough shit, and good night.
  `,

  // one last tile of {n} is out there
  nfl: `
    One {n} left in the whole world. Look after it.
    Six {n}s here. So where's the seventh hiding?
    Who's being very quiet about the last {n}?
    Wanted: one last {n}. Small reward.
    Only one {n} to come. I do like a cliffhanger.
    Nobody look at anybody. There's one {n} left.
    That leaves a single {n}. I've been counting, sorry.
    The {n}s are nearly sold out. Last one going.
  `,
  nsl: `
    One {n} left. Now watch who starts sweating.
    There's one {n} missing, and I suspect you all.
    Waste the last {n} and you're a donkey for life.
    By now the last {n} is either gold or pure crap.
    Whoever's got the last {n} just stopped chewing.
    Six {n}s on the table. You lot have no restraint.
    Keep the last {n} too long and it'll go off.
    One more {n} and that's a whole number gone to hell.
  `,
  nxl: `
    One {n} to go. Cue the bullshit poker faces.
    Where's the last {n}, {v}? You've gone quiet.
    Last {n}. Try not to play it like an idiot.
    Six {n}s down. Even you can finish that sum, {v}.
    Who's sitting on the last {n} like a bloody hen?
    Lose track of the last {n} and you deserve this shit.
    That last {n} could save you, {v}. It won't.
    One {n} missing, and look at you innocent shits.
  `,

  // a pass with {n} at both ends: the passer has none of it
  nfi: `
    {n} here, {n} there, {name} nowhere.
    So that's zero {n}s, {name}. Noted.
    Not even a small {n}, {name}?
    One {n} would've done, {name}. Either end.
    Thanks, {name}. Now we all know about the {n}s.
    Two doors, {name}, and the same key: a {n}.
    I'll think of you, {name}, whenever I see a {n}.
    No {n}s, {name}? You should have said. Well, you did.
  `,
  nsi: `
    Not a single damn {n}, {name}? Who packed for you?
    That ashtray's got as many {n}s as you, {name}.
    Most people own at least one {n}, {name}.
    It'll be {n}s from now on, {name}. My treat.
    No {n}? What else did you leave at home, {name}?
    It was a {n} or a {n}, {name}. Hard choice.
    You knocked, I heard "no {n}s". Damn useful, {name}.
    I'd lend you a {n}, {name}, but I don't like you enough.
  `,
  nxi: `
    Shit, not even the ugly {n}?
    All that crap in your hand, {name}, and no {n}?
    Two chances to play a {n}, {v}. You missed both.
    How does anyone dodge every {n}, {name}? Bloody talent.
    Thanks for the {n} news, {v}. It'll be used.
    No {n}s, no shame, {name}. Just that sad little knock.
    Ask the waiter for a {n}, {v}. He's got more chance.
    Both ends {n}, {name}, and you bring bloody nothing.
  `,

  // a pass at {n} and {m}: the passer has neither
  nfj: `
    No {n}, no {m}. Thanks for sharing, {name}.
    Not {n}, not {m}. I'm enjoying this quiz, {name}.
    Poor {name}: {n} won't have you, and nor will {m}.
    {n} or {m}, {name}, and you went for a rest.
    You hid it well, {name}. No {n} and no {m}, right?
    Anything but {n} and {m}, eh, {name}?
    I'm keeping a little list: {n}, {m}. Do go on.
    {n} and {m} send their regards, {name}.
  `,
  nsj: `
    Neither {n} nor {m}, {name}? What the hell's in there?
    That knock told me two things: no {n}, no {m}.
    Missing {n} is bad luck. Missing {m} too is a hobby.
    Thirteen tiles have a {n} or a {m}, {name}. Not yours.
    {n} and {m} are staying, {name}. I like you quiet.
    Bring your own {n} next time, {name}. Or a {m}.
    Shall we ring round for you, {name}? A {n}? A {m}?
    No {n}, no {m}, {name}. Your hand's made of glass.
  `,
  nxj: `
    No {n}, no {m}. What are you holding, {v}? Receipts?
    Keep knocking, {v}: {n} and {m} aren't in.
    Neither {n} nor {m}. That's a full set of bullshit.
    {n} and {m}: two lifeboats, {name}, and you sank.
    Not {n}, not {m}. Even shit has to fit somewhere.
    I've crossed off {n} and {m}, {v}. You're see-through.
    {n} and {m} walked in, {name}, and your crap hand hid.
    No {n}? No {m}? Bloody hell, what did they deal you?
  `,

  // after a pass, a guess: the passer must be sitting on plenty of {n}
  nfk: `
    Don't move, {name}, your {n}s are rattling.
    How are the {n}s, {name}? All of them?
    All those {n}s, {name}, and nowhere to put them.
    You'd love somebody to open {n}, {name}. Not me.
    That's the face of somebody with too many {n}s.
    Let me guess, {name}: a drawer full of {n}s.
    You collect {n}s, {name}. I can tell from here.
    I wondered where the {n}s had gone. Hello, {name}.
  `,
  nsk: `
    You're sitting on {n}s like a goose on eggs, {name}.
    Nobody open a {n}. {name} is starving for it.
    You won't sell a single {n} today, {name}.
    Stuck with all the {n}s, are we? What a shame.
    It's {n}s, {name}. I'd swear to it in court.
    Say it out loud, {name}: {n}. Feels better, doesn't it?
    Leave some {n}s for the rest of us, {name}. Greedy.
    I can hear those damn {n}s crying from here, {name}.
  `,
  nxk: `
    You're hoarding {n}s, {v}, and they're going off.
    I know your {n}s better than you do, {v}.
    I'll open {n} when the café shuts, {v}.
    Rich in {n}s, poor in everything else. Bloody tragic.
    Smuggling {n}s, {name}? You look guilty as shit.
    Deny it if you like, {name}. It's {n}s.
    Who's got all the crap {n}s? Don't look behind you.
    Your poker face says {n}. It's a shit poker face.
  `,

  // the mover shut out their own partner; {n} is one of the ends
  nfm: `
    Lovely move, {name}. Shame about your partner.
    Did you two fall out, {name}?
    Your partner had plans, {name}. Past tense.
    Whose side are you on, {name}? Just for my notes.
    Look across the table, {name}. No, don't.
    We couldn't have blocked your partner better ourselves.
    Your partner's smiling, {name}. Only with the teeth.
    One less to worry about. Thank you, {name}.
  `,
  nsm: `
    Own goal, {name}. And what a strike.
    Remind me never to lend you my keys, {name}.
    You locked your own partner out, {name}. That's cold.
    With friends like {name}, who needs us?
    Your partner's counting to ten, {name}. Slowly.
    I'd hate to be in a lifeboat with you, {name}.
    Somebody get that partner a lawyer.
    Come and sit over here, {name}. You play for us.
  `,
  nxm: `
    It's three against one now, {v}. Thanks for joining.
    Shit, {name}, your partner was still alive in there.
    Whatever we're paying you, {name}, it's bloody worth it.
    I've seen bloody divorces with better teamwork.
    We plot for ages, and this idiot does it for free.
    What did your partner do to earn that crap, {v}?
    Your partner deserves a drink and a less stupid friend.
    Nice job, {v}. Now say sorry to the chair opposite.
  `,

  // you shut me out, partner: I can play neither end; {n} is one of them
  nfn: `
    Hello, {name}? It's me, your partner.
    Was I snoring, {name}? Is that it?
    I'll just sit here, then, {name}.
    That was my way in, {name}. Was.
    You might have left me a window, {name}.
    Same team, {name}. I've got it in writing.
    And I brought biscuits for both of us.
    Don't mind me. I only came to play.
  `,
  nsn: `
    I trusted you, {name}. Stupid habit.
    Nice wall, {name}. I'm on the wrong side of it.
    What the hell was that, {name}? I live here too.
    The others want to thank you, {name}. Hear that?
    Damn it, {name}, I'd already picked my tile up.
    Did my passing on {n} mean nothing to you, {name}?
    I had one job, {name}, and you took it away.
    Fine. I'll be the one who fetches the drinks.
  `,
  nxn: `
    One of us is an idiot, {name}, and I haven't moved yet.
    Are they paying you, {v}? Do I get half?
    You locked me out, {v}. I'm your bloody partner.
    Shit, {name}, shall I just go home?
    That move was bullshit, and I'm on your side.
    A head cold would be a better partner. Less crap, too.
    All my good tiles, {v}, and you slam the door on them.
    I'll be knocking, {name}, and it's your bloody fault.
  `,
};
