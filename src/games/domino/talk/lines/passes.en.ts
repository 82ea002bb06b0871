import type { Lines } from '../lineLists';

export const passes: Lines = {
  // a person's third, fifth … pass of the round; {n} counts them
  f3: `
    {n} passes, {name}. Are you paid by the hour?
    {n} knocks! Somebody let poor {name} in.
    {n} passes. Your tiles have settled in, {name}.
    That's {n}, {name}. How are the knuckles?
    {n} passes and still smiling, {name}. Respect.
    Are you playing or watching, {name}? That's {n} now.
    We've been counting, {name}. {n}. Sorry.
    {n} turns off, {name}. Some call that a holiday.
    Shall we come back later, {name}?
  `,
  s3: `
    {n} passes, {name}. A coat stand would've done as well.
    {n}! Even a donkey gets a turn sometimes, {name}.
    You've told us {n} times, {name}. Try a tile.
    {n} passes. Are you a player or a woodpecker, {name}?
    {n} passes, {name}. Can we rent out your chair?
    What the hell are you collecting, {name}? {n} passes!
    {n} times nothing is still damn all, {name}.
    I've stopped feeling sorry for you, {name}.
    {n} passes. Damn it, {name}, I'm running out of jokes.
  `,
  x3: `
    {n} passes, {v}. Are you decorative?
    {n} knocks, {name}. Are you playing or renovating?
    Is that hand made of shit, {name}? {n} passes!
    {n}! Ring a plumber, {name}, you're bloody blocked.
    {n} passes, {v}. A parking meter does more.
    Lucky number {n}, {name}? No. Still crap.
    {n}! That's not bad luck, {v}, that's a career.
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
    There goes my lovely plan.
    Wrong street, wrong house. Next!
    Nobody saw that, did they?
    Let's call it a breather.
    Oh well. How's everybody's evening?
  `,
  sg: `
    Damn. Not a single damn one.
    Crap. Whose idea were those ends?
    This hand's a museum. Look, don't touch.
    Enjoy it, you geese. It won't last.
    To hell with both ends.
    Spare me the sad faces.
    Great. We're furniture now.
    That wasn't a pass, it was a protest.
    Stuck like a donkey on a staircase.
    Laugh now. Laughing later costs extra.
    Somebody's enjoying this far too much.
    Quick, next, before I say something.
    All dressed up and no damn place to go.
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
    We're not stuck, we're bloody contemplating.
    Go on, gloat. You idiots get so few chances.
    Fine. We'll just sit here and rot.
    Luck has just spat in my tea.
    Shut up. Nobody spoke? Good. Shut up anyway.
    Bloody rude, those ends. Not even a hello.
    That wasn't a knock. That was my forehead.
    Stupid tiles. Stupid table. Nice weather, though.
    Useless, every last bloody brick of them.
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
    I locked that damn door myself, {name}.
    Sit this one out, {name}. And the next, if you like.
    Crap hand, or crap planning?
    Stubborn as a donkey, that hand, {name}.
    Any last words, {name}? No? Lovely.
    Don't check again, {name}. It's still not there.
    If sighs were points, {name}, you'd be miles ahead.
    Honk if you need help, you goose.
    Did somebody miss a bus, {name}? That face.
    Damn, {name}, that silence was beautiful.
    Never mind. The grown-ups will carry on.
  `,
  xm: `
    Stuck, {v}? Good.
    All that frowning for a bloody pass, {name}.
    Shit, {name}, I nearly felt something there.
    Knock harder, {v}. Your tiles are asleep.
    You brought a bag of shit to a tile fight, {name}.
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
    Two ends, {name}, and both told you to get stuffed.
    I'd lend you a tile, {v}, but I'm enjoying this.
  `,

  // an opponent draws from the boneyard
  su: `
    Dig, {name}, dig. You might hit water.
    Taking work home, {name}?
    Help yourself, {name}. The damn things are free.
    Another mouth to feed, {name}.
    Was it worth it, {name}? Your eyebrows say no.
    Hell, leave some for the archaeologists.
    That's not a hand any more, {name}, it's a wall.
    You shop like a hungry goose, {name}.
    Damn, I hope it's an ugly one.
    Damn, {name}, just buy the box next time.
  `,
  xu: `
    Dig through that shit, {name}. Gold's at the bottom.
    Need a bloody wheelbarrow, {name}?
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
    Even a donkey trips on a {n} only once, {name}.
    Let me spell it for you, {name}: {n}.
    Who the hell took all of {name}'s {n}s?
    {n}s and you, {name}. A damn sad love story.
    I'll leave the {n} on for you, {name}. Like a lamp.
    Damn. I thought everybody had a {n} somewhere.
    One {n}. One. A goose could have found one.
  `,
  xp: `
    Still no {n}s, {v}? Good, they're staying.
    Found your weak spot, {name}. It's bloody {n}s.
    You couldn't find a {n} in a box of {n}s, {v}.
    What did the {n}s ever do to you, {name}? Shit.
    Same {n}, same stupid look, {name}.
    Beg for a {n}, {name}. I'd still say no.
    Say it with me, {v}: I have no {n}s.
    The {n}s took a vote, {name}. You're out.
    Those bloody {n}s follow you like debts, {name}.
    Get a pen and draw yourself a {n}, {name}.
    One crap little {n}, {name}, and you're in pieces.
  `,
};
