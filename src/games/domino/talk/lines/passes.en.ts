/*
 * Gives the English reactions to a turn on which no tile could be played, or on which an opponent
 * had to draw from the boneyard. The lines differ by whose turn it was and by whether it is part
 * of a run, such as several passes in a round or repeated trouble with one number. Counting passes
 * and remembering numbers is not done here; the text just takes the result through its
 * placeholders. As with the other topics, the index merges the strings and cuts them into one
 * entry per row.
 */
import type { Lines } from '../lineLists';

/**
 * {n} has two meanings here. In the 3 lists it counts passes and starts at three, so the plural in
 * "{n} passes" is right. In sp and xp it names a tile number: 6 turns "Still no {n}s" into "Still
 * no 6s". A line moved between the two groups would read well but say something false. The g lists
 * speak as "we" or "I" and have no placeholders, so they need no name. Drawing and repeated
 * numbers come only in s and x tones. Quotes can stand unescaped inside a template, but a backtick
 * would end it.
 */
export const passes: Lines = {
  // a person's third, fifth … pass of the round; {n} counts them
  f3: `
    {n} passes, {name}. Are you paid by the hour?
    {n} knocks! Somebody let poor {name} in.
    {n} passes. Your tiles have settled in, {name}.
    That's {n}, {name}. How are the knuckles?
    {n} passes and still smiling, {name}. Respect.
    Are you playing or watching, {name}? That's {n} now.
    Sorry, {name}, but somebody had to count. It's {n}.
    {n} turns off, {name}. Some call that a holiday.
    Shall we come back later, {name}?
  `,
  s3: `
    {n} passes, {name}. Shall we hang our coats on you?
    {n}! Is it a protest, {name}? What are the demands?
    You've told us {n} times, {name}. Try a tile.
    {n} passes. Are you a player or a woodpecker, {name}?
    {n} passes, {name}. Can we rent out your chair?
    {n} passes, {name}. What the hell are you collecting?
    {n} times nothing is still damn all, {name}.
    I've stopped feeling sorry for you, {name}.
    {n} passes. Damn it, {name}, I'm running out of jokes.
  `,
  x3: `
    {n} passes, {v}. Are you decorative?
    {n} knocks, {name}. Are you playing or renovating?
    Is that hand made of shit, {name}? {n} passes!
    {n}! I'd ring somebody, {name}, but who fixes that crap?
    {n} passes, {v}. A parking meter does more.
    {n} passes, {name}. Shall I stamp your card?
    {n}, {v}? You could've knitted something.
    We're naming pass number {n} after you, {v}.
    {n} passes. Whose side are your bloody tiles on, {name}?
    Blink if you're still playing, {name}.
    {n} passes, {name}. Your tiles think they're retired.
  `,

  // own side has to pass
  fg: `
    Nothing. Not even a maybe.
    Go on without us, we'll catch up.
    It's called patience. Look it up.
    I had a feeling. It was a bad one.
    So many tiles, so few friends.
    That's fine. Everything's fine.
    We're only letting you feel better.
    Who ordered those two ends?
    A short break for the artists.
    Anyone want to swap ends? No? Shame.
    Somebody has to be polite. After you.
    Skip us. We're having a moment.
    Ask me again in a minute. Nicely.
    Nobody saw that, did they?
    Did one of our tiles fall on the floor? No?
    Oh well. How's everybody's evening?
  `,
  sg: `
    Not a single damn one.
    Crap. Whose idea were those ends?
    This hand's a museum. Look, don't touch.
    Who's smirking? I can damn well hear you smirking.
    I dusted these tiles. This is the thanks I get.
    Spare me the sad faces.
    Great. We're furniture now.
    Fine. We weren't in the mood for a turn anyway.
    Stuck like a donkey on a staircase.
    Laugh now. Laughing later costs extra.
    Somebody's enjoying this far too much.
    Quick, next, before I say something.
    Who jinxed us? Somebody damn well winked.
    I knew it. I damn well knew it.
    Even the bus stops for people now and then.
    Do they make these tiles in useful?
  `,
  xg: `
    Shit. Pass.
    Bloody brilliant. Absolutely nothing.
    Which genius left the ends like that?
    A hand full of crap and nowhere to dump it.
    I want a refund on these bloody tiles.
    Bullshit. Both ends. Complete bullshit.
    Anyone need a paperweight? I've got several.
    Go on, gloat. You idiots get so few chances.
    Fine. We'll just sit here and rot.
    Luck has just spat in my tea.
    Shut up. Nobody spoke? Good. Shut up anyway.
    Bloody rude, those ends. Not even a hello.
    That wasn't a knock. That was my forehead.
    Stupid tiles. Stupid table. Nice weather, though.
    Count to ten, they said. Ten's a bloody long way.
    I'd like to speak to whoever invented sixes.
    The next one to say "unlucky" pays for everybody.
    Shit happens. Why does it always have our address?
  `,

  // an opponent has to pass
  fm: `
    Take the weight off, {name}. We'll manage.
    Was it something we said, {name}?
    All those tiles, {name}, and not one's sociable.
    Thank you for coming, {name}. Next!
    Ooh, I felt that one, {name}.
    We'd help, {name}, but we don't want to.
    How's the view from there, {name}?
    A pass! My favourite of your moves.
    Can I get you a magazine, {name}?
    Nice knock, {name}. Very crisp.
    Chin up, {name}. Higher. There.
    I'd love to say sorry, {name}. I can't.
    Hold my tea a second, {name}, you're free.
    You'll be in our thoughts, {name}. Briefly.
    Quietest turn of the night.
    It's all right. Everybody needs a hobby.
  `,
  sm: `
    What do you keep in there, {name}, gravel?
    Pass? Damn shame. Anyway.
    Hell, {name}, are those tiles glued to you?
    That's what you get for smiling, {name}.
    Your tiles have walked out on you, {name}.
    I locked that door myself, {name}.
    Sit this one out, {name}. And the next, if you like.
    Crap hand, or crap planning?
    Try blowing on them, {name}. Works on my old telly.
    Any last words, {name}? No? Lovely.
    Don't check again, {name}. It's still not there.
    If sighs were points, {name}, you'd be miles ahead.
    Honk if you need help, you goose.
    Missed your bus again, {name}? Take a seat.
    Damn, {name}, that silence was beautiful.
    Never mind. The grown-ups will carry on.
  `,
  xm: `
    Stuck, {v}? Good.
    All that frowning for a pass, {name}.
    Shit, {name}, I nearly felt something there.
    Knock harder, {v}. Your tiles are asleep.
    Shit, {name}, did you pack that hand in the dark?
    Have you tried being less useless, {name}?
    Sit there and think about what you've done, {v}.
    Bloody hell, {name}, even your knock sounds sorry.
    Stop digging, {name}. It's crap all the way down.
    I can't hear you over all that nothing, {v}.
    Bullshit, {name}, you must have... Oh. Oh dear.
    Nod slowly, {name}. Pretend it's tactics.
    That knock had more ideas than you, {name}.
    Not using that turn, {name}? I'll have it.
    Bloody tragic. Do it again, {name}.
    Bury that hand, {name}. Bloody deep.
    Two ends, {name}, and neither gives a shit.
    I'd lend you a tile, {v}, but I'm enjoying this.
  `,

  // an opponent draws from the boneyard
  su: `
    Dig, {name}, dig. You might hit water.
    Taking work home, {name}?
    Help yourself, {name}. The things are free.
    Another mouth to feed, {name}.
    Was it worth it, {name}? Your eyebrows say no.
    Hell, leave some for the archaeologists.
    Hell, {name}, how many hands have you got?
    You shop like a hungry goose, {name}.
    Damn, I hope it's an ugly one.
    Damn, {name}, just buy the box next time.
  `,
  xu: `
    Dig through that shit, {name}. Gold's at the bottom.
    Need a wheelbarrow, {name}?
    More tiles won't make you clever, {v}.
    Lucky dip for idiots. What did you win, {name}?
    Oh good, {name}, more crap for the collection.
    You can't play the ones you've got, {v}.
    The boneyard doesn't do refunds, {name}.
    Shit, {name}, was that the one you wanted? No? Ha.
    Pick a good one, {v}. For bloody once.
    Every tile in there hopes it isn't you, {name}.
    Bloody hell, are you opening a shop?
    Don't kiss it, {name}. It's been in that pile.
  `,

  // an opponent passes once more on the same number; {n} names it
  sp: `
    Still no {n}s, {name}? They're lovely this year.
    Allergic to {n}s, {name}, or just unlucky?
    Same {n} as before, {name}. Surprise, was it?
    Let me spell it for you, {name}: {n}.
    Who the hell took all of {name}'s {n}s?
    {n}s and you, {name}. A sad love story.
    I'll leave the {n} on for you, {name}. Like a lamp.
    Damn. I thought everybody had a {n} somewhere.
    Look down the back of the sofa, {name}. For a {n}.
  `,
  xp: `
    Still no {n}s, {v}? Good, they're staying.
    Found your weak spot, {name}. It's bloody {n}s.
    You couldn't find a {n} in a box of {n}s, {v}.
    A {n} rang for you, {name}. Wrong number.
    Same {n}, same empty pockets, {name}.
    Beg for a {n}, {name}. I'd still say no.
    Say it with me, {v}: I have no {n}s.
    The {n}s took a vote, {name}. You're out.
    Those bloody {n}s follow you like debts, {name}.
    Get a pen and draw yourself a {n}, {name}.
    One crap little {n}, {name}, and you're in pieces.
  `,
};
