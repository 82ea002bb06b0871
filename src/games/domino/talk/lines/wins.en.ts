/*
 * Holds the English remarks for a lead of 90 points or more, for a game won or lost, and for a run
 * of rounds won by either side. A key leads to a template string with one remark to a line, and
 * the wording gets ruder from the f lists through the s lists to the x lists. The marks {n},
 * {name} and {v} are places to be filled in before a remark is shown. For a long lead, gapTalk in
 * roundEnds.ts passes the number on as `a`: the leading score less the best of the others. The
 * keys are the same as in wins.ar.ts.
 */
import type { Lines } from '../lineLists';

/**
 * A remark has to stay on one line, since the line break is what parts it from the next. The
 * number is at least 90 for a lead and at least 2 for a run, so plurals such as "{n} points" and
 * "{n} rounds" read right. The name is used both to address somebody and to speak about them, as
 * in "{name} owes us a rematch", so it must fit either way. The lists for a won game use no marks,
 * those for the own side's run use no {name}, and {v} stands in x lists only. Runs have s and x
 * lists but no f list.
 */
export const wins: Lines = {
  // own side leads by 90 points or more; {n} is the lead
  f2: `
    {n} points, {name}. You can still wave at us.
    We're {n} ahead, {name}. Shall we wait at the corner?
    {n} behind, {name}. Nothing a good decade won't fix.
    {n} points, {name}. Is it cold back there?
    {n} points! I'd lend you some, {name}, but no.
    You're {n} down, {name}, but miles ahead on charm.
    A {n}-point lead. Is somebody adding this up right?
    Don't look at the score, {name}. Look at the view.
    It's {n} now, {name}. I'd blame the pencil.
  `,
  s2: `
    {n} points, {name}. That's a damn canyon.
    You're {n} behind, {name}. Send us a postcard.
    {n} points up. I could nap, {name}. I might.
    {n} behind! Even the geese are overtaking, {name}.
    {n} points! Hell, {name}, we'd stopped checking on you.
    With {n} in hand, I've started playing for beauty.
    Still here, {name}? I admire that. I don't get it.
    {n} points, {name}. Did you think low score wins?
    Turn back where possible, {name}. It's {n} points.
  `,
  x2: `
    {n} points, {v}. Want a telescope?
    {n} behind, {name}? Shit, I'd fake a phone call.
    {n}! You'd need a passport to reach us, {name}.
    {n} ahead, and I've not woken up yet, {v}.
    Some people sink, {name}. You dived. {n}!
    {n} down. Who's your coach, {name}, the ashtray?
    At {n} points, {name}, losing's a full-time job.
    Round it down, {name}. {n} still looks like shit.
    {n} points! Shit, {name}, we only came for the tea.
    {n} behind, and still giving advice, {name}. Heroic.
    They'll teach that {n} in schools, {v}. As a warning.
  `,

  // own side won the game
  fv: `
    Well played, everyone. Mostly us.
    Could somebody tell my face to calm down?
    Somebody ring my old maths teacher.
    We'd have been happy with second. No, we wouldn't.
    Same time tomorrow? I'll bring tissues.
    A big thank you to the tiles. You were wonderful.
    Don't get up. Actually, do. And clap.
    What a game. I liked the end best.
    I'm going to be unbearable all week. Sorry.
    Who's buying? Not us, I believe.
  `,
  sv: `
    Game over. Wake the losers gently.
    Damn, and I'd brought sandwiches for a long one.
    Don't wipe the table, it's a monument now.
    Pay up, you geese.
    I was worried for a second. It passed.
    Losers shuffle. Winners lean back.
    Go home and tell them it was close.
    Hats off, please. Your chances are going by.
    Complaints in writing, please. "Loser" has one O.
    I'd feel bad, but damn, I feel marvellous.
  `,
  xv: `
    Group photo! Idiots at the front, please.
    Losers pay. Shit, look at them run for their coats.
    We came, we saw, you played like crap.
    Somebody had to win. You idiots didn't want to.
    Go on, check the score again. It's still shit.
    I'd call it close, but I'm no bullshitter.
    That wasn't a game, that was housework.
    Cry on the tiles. They're washable.
    I want a plaque. A bloody big one.
    Best of three? You'd only be crap for longer.
    We couldn't have done it without your mistakes.
    Right, which one of you losers is fetching the tea?
  `,

  // the others won the game
  fd: `
    All right, {name}, who told you the rules?
    Well played, {name}. It hurts to say so.
    Enjoy it, {name}. Tomorrow I'm bringing my glasses.
    I let you win, {name}. Pass it on.
    Good game, {name}. Now sit down, we're going again.
    My tiles would like to apologise to everyone.
    Be modest, {name}. No? Thought not.
    Tea's on me, {name}. So's the shame.
    I was this close. All right, that close.
    Take a photo, {name}. It won't happen twice.
  `,
  sd: `
    Damn it, {name}. Again. Right now.
    Congratulations, {name}. Damn, that tasted awful.
    Fine, {name}, I'm the donkey. Until tomorrow.
    The better player lost, {name}. Ask me who.
    Hell, I've lost to worse. No, I haven't.
    Win quietly, {name}. Some of us are grieving.
    Nobody leaves. {name} owes us a rematch.
    I blame the chair, {name}. And the light.
    You goose, {name}, you were supposed to panic.
    That title's only on loan, {name}. Don't scratch it.
  `,
  xd: `
    Bullshit, {name}. I'd already told people I won.
    Beaten by you, {v}. I'll have to move house.
    Shit. Where do I sign for a rematch, {name}?
    Fine, you won, {name}. You're still unbearable.
    I've had better evenings at the dentist, {name}.
    You were brilliant, {name}. Ugh. Pass the soap.
    Sit back down, {v}. I'm not finished losing.
    Bloody tiles, bloody luck, bloody {name}.
    An idiot beat me, {name}. What does that make me?
    Enjoy the throne, {v}. It wobbles.
    I played like shit. You just played less like it.
    Go on, {name}, gloat. I'd be awful about it.
  `,

  // own side won its second or later round in a row; {n} counts them
  so: `
    {n} in a row! Don't change a thing. Don't even blink.
    {n} on the trot, and I barely got in your way.
    That's {n}. I'm carrying you beautifully.
    {n} rounds, partner. Damn, we should sell tickets.
    You play, I look clever. It's worked {n} times.
    Hell, partner, have you been good all along?
    {n} straight. Look at the geese, all quiet.
    {n}! One more, quick, before they learn to count.
    Did you see their faces? Damn, do it again.
  `,
  xo: `
    {n} in a row. I take back half the shit I said.
    {n}! Who are you, and where's my crap partner?
    {n}? Bloody hell, people will think we're good.
    {n} rounds, and I've hardly sworn at you.
    That's {n}, {v}. I may have to respect you.
    {n} straight. I might even learn your birthday.
    We're bloody unbearable now. I love it.
    {n} wins, and I only thought "idiot" once.
    Don't get clever now. Clever's how we lose.
    {n} rounds of pure luck, partner. Beautiful shit.
    {n}! They look sick. Give them another.
  `,

  // the others won their second or later round in a row; {n} counts them
  sl: `
    {n} in a row, {name}? Damn it, share.
    What are they putting in your tea, {name}?
    {n} rounds, {name}. I'm taking it personally now.
    Lend me that chair, {name}. And your tiles.
    Right, nobody's friends with {name} any more.
    {n}! Check the tiles for pencil marks.
    You'll get dizzy up there, {name}.
    Go and be lucky somewhere else, {name}.
    Hell, again? I'd only just stopped sulking.
  `,
  xl: `
    {n} in a row, {v}. Mould spreads like that too.
    Bloody hell, {name}, leave a round for the poor.
    {n} wins, {name}? Who do I bloody bribe?
    How many of us idiots does it take to stop {name}?
    Trip up, {v}. Just once. For me.
    I know your victory speech by heart, {name}.
    {n}! Shit, {name}, we've got reputations here.
    One more, {name}, and I'm taking up fishing.
    Spill something on {name}, quick. Break the rhythm.
    That's {n}, {v}. The tiles did the hard part.
    Crap. I'd written you off, {name}. In ink.
  `,
};
