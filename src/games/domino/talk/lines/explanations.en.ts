/*
 * Lets a bot say in English why it played its tile, for seven reasons that run from a forced move
 * to help for a partner. A key is the family n, then the tier, then the reason. The last letter is
 * not a tone from TONE here: nsf explains a number opened from strength, while tsf answers
 * respect. The reason settles which values a row can mention, and the tier only how rudely it does
 * so.
 */
import type { Lines } from '../lineLists';

/**
 * Outside the a lists, every row says the numbers its reason rests on: {n} in b, e, f and g, both
 * {n} and {m} in c and d. For a double 5, "{n}-{n}" gives 5-5 from one value, so b needs no {m}.
 * {name} stands only in d and e, for the player who lacks the number, and {v} only in x. English
 * rows leave out {d} and {t}; where Arabic has either, usesOf takes {n} and {m} from it, so rows
 * can't be carried over word for word. Each list has eight rows, to match familyCount.
 */
export const explanations: Lines = {
  // I had no other move
  nfa: `
    My hand picked that one. I just carried it over.
    Don't go looking for a plan. One tile fitted.
    I'd love to call that strategy.
    I had a good long think about my one option.
    Believe me, I looked for something cleverer.
    Easiest decision I've made all week.
    It was that or sit here looking mysterious.
    No questions, please. I only work here.
  `,
  nsa: `
    Hell of a menu: one dish, and it's cold.
    Stupid move? You should see the ones that didn't fit.
    The other tiles called in sick. I played that one.
    I went through all my options. Short walk.
    Blame whoever shuffled. That's all I had.
    Free will? Not with this hand.
    Hold the applause, I was cornered.
    If there was a second move, it was hiding from me.
  `,
  nxa: `
    What else was I going to play, {v}? My shoe?
    One legal move, and it was shit. So I played it.
    Crap? Of course it's crap. It was that or whistle.
    That wasn't a choice. My hand's a bloody dictatorship.
    Spot a second option, {v}, and I'll have it framed.
    Even I think it's bullshit, and I'm the one who did it.
    I had a plan. Then I had one bloody tile that fitted.
    Don't rub your chin at me, {v}. I was stuck.
  `,

  // I got rid of a double: {n} its number, {d} its name
  nfb: `
    Double {n}: lovely tile, terrible houseguest.
    That {n}-{n} had been staring at me since the deal.
    A double {n} fits one number only. Now or never.
    I wasn't taking that double {n} home on the bus.
    I saw a gap and the double {n} went through it.
    Bye, double {n}. Write when you get there.
    Feels roomier in here without the double {n}.
    The double {n} asked for some fresh air.
  `,
  nsb: `
    The {n}-{n} was squatting in my hand. Evicted.
    Keep a double {n} to the end? I'm daft, not that daft.
    I'd have paid someone to take that double {n}.
    The double {n} and I had words. It left.
    The double {n} snores. You have it.
    Double {n}, gone. Let it clutter up the table instead.
    I slept badly with that double {n} in the house.
    Look at that {n}-{n}. Same crap on both sides.
  `,
  nxb: `
    Get lost, double {n}, and take your bloody luggage.
    Only an idiot hugs a double {n} till closing time.
    Dump the double {n} early. Even a muppet knows that.
    I've had toothaches I'd miss more than that {n}-{n}.
    The double {n} was shit company. Never a new idea.
    Double {n}'s gone. Somebody open a window.
    If the double {n} rings, tell it I've moved.
    Double {n}: twice the number, twice the bullshit.
  `,

  // I dumped my heaviest tile: {n} and {m} its numbers, {t} its name
  nfc: `
    The {n}-{m} was giving me backache.
    I'm travelling light from here. Bye, {n}-{m}.
    If I lose, I'll lose without the {n}-{m}.
    Spring cleaning. I started with the {n}-{m}.
    {n} and {m}: that's a lot of dots to feed.
    First the {n}-{m} goes, then we can talk tactics.
    Who packed a {n}-{m}? I only came for the evening.
    Nobody ever enjoyed counting up a {n}-{m}.
  `,
  nsc: `
    That {n}-{m} weighed more than a damn fridge.
    Donkeys carry things. I put the {n}-{m} down.
    Get caught holding the {n}-{m}? Like hell I will.
    Diet starts today. The {n}-{m} was first to go.
    I promised myself: no {n}-{m} after dinner.
    I don't care where the {n}-{m} lands. It's out.
    Why would I babysit a {n}-{m}?
    {n}-{m}: big, loud and no use to anyone.
  `,
  nxc: `
    That {n}-{m} was a sack of shit. Delivered.
    {n} plus {m}. Even you can do that sum, {v}.
    Crap tile, the {n}-{m}. Eats a lot, does no work.
    I'd sooner lose than be found hugging a {n}-{m}.
    Go on, {v}, tell me I needed the {n}-{m}.
    No museum would take the {n}-{m}, so here it is.
    The {n}-{m} is off my books. Bloody tax planning.
    Catch, {v}. That {n}-{m} was going off.
  `,

  // the next player has neither open number, {n} nor {m}
  nfd: `
    {n} or {m}, {name}? Take your time choosing.
    Put your feet up, {name}. It's {n} and {m}.
    {n} and {m}, chosen with you in mind, {name}.
    Correct me if I'm wrong, {name}: no {n}, no {m}.
    {n} at this end, {m} at that one. Enjoy the view.
    It's {n} and {m}, {name}. Warm up those knuckles.
    Two things {name} can't stand: {n} and {m}.
    You never did get on with {n}. Or {m}, come to that.
  `,
  nsd: `
    {n} and {m}. Have you tried the window, {name}?
    Hell is other people's {n} and {m}, {name}.
    I'd say sorry about the {n} and {m}, but I planned it.
    Damn, {name}, no {n} and no {m}. Who'd do that to you?
    You, {name}, a {n} and a {m}: three strangers.
    Shuffle them about all night, {name}. No {n}, no {m}.
    I put {n} with {m}, {name}. You'll hate the recipe.
    Go on, {name}, amaze us: a {n}, or a {m}.
  `,
  nxd: `
    {n} and {m}. You're stranded, {name}.
    No {n}, no {m}, no bloody hope. Your turn, {v}.
    Drop the thinking face. You've no {n} and no {m}.
    I read you like a menu, {name}: {n} off, {m} off.
    Out of {n}, out of {m}, and shit out of luck.
    Just knock, {v}. It's {n} and {m}, and I can count.
    I built this crap just for you, {name}: {n} and {m}.
    {n} here, {m} there, and a lost idiot in between.
  `,

  // the next player lacks one open number, {n}
  nfe: `
    Still no {n}, {name}? Just checking.
    That {n} is for looking at, {name}. Not touching.
    A {n} for you, {name}. Oh. Right. You don't.
    I do love a {n} that nobody answers.
    I like you, {name}, but I like {n} there more.
    Don't ask me to move that {n}, {name}. Bad back.
    Mind the {n}, {name}. It's freshly painted.
    I remember what you haven't got, {name}. Hello, {n}.
  `,
  nse: `
    You're out of {n}, {name}, and I'm out of pity.
    Sorry about the {n}, {name}. No, hang on, I'm not.
    How's life without a single {n}, {name}? Crap?
    That {n} is there purely to annoy you, {name}.
    The {n} end is members only, {name}. No card?
    No {n} in that hand. I'd bet this chair on it.
    Don't stare at the {n}, {name}. It won't change.
    That {n}'s shut, {name}. Tradesmen use the other end.
  `,
  nxe: `
    Yes, the {n} is personal, {v}.
    Not one bloody {n} on you, {name}. It shows.
    You'd swap that whole crap hand for one {n}.
    No {n}? What a shit time to find out, {name}.
    That {n} stays put till you bloody learn, {v}.
    I parked a {n} there, {name}. Awkward, isn't it?
    You and {n}, {name}: it's over. It kept the bloody flat.
    Guess what you haven't got, {v}. Clue: it's a {n}.
  `,

  // I opened {n} because I hold three or more of it
  nff: `
    I opened {n}. There's more where that came from.
    Too many {n}s in here. I had to open a window.
    Welcome to {n}. I know everybody here.
    I've opened a little {n} shop. Plenty in stock.
    {n}, because I like playing at home.
    Don't close that {n}, please. I've made arrangements.
    Some people collect stamps. I got {n}s.
    If {n} stays open, I'm fine. Don't ask how I know.
  `,
  nsf: `
    That {n} looks like bait. It is.
    There's a {n} behind every {n} in here.
    Cover that {n} if you like. I'll bring it back.
    I own the {n} end. You lot are just visiting.
    Cancel your plans. We're doing {n}s all evening.
    You starve, I'll be snacking on {n}s.
    One more {n} in this hand and it's a damn parade.
    Ask me if I'm worried about {n}. Go on.
  `,
  nxf: `
    I'm up to my neck in {n}s, {v}. Your move.
    Cover that {n}. There's a queue behind it.
    Crap hand, lovely {n}s. You take what you get.
    I hoard {n}s like a bloody squirrel.
    It's called a {n} monopoly, {v}. Write to the papers.
    Fancy a {n}? Tough shit, I've got them.
    Pick a pocket, {v}. There's a {n} in it.
    This {n} end's my living room. Wipe your feet.
  `,

  // I opened {n} for my partner, who keeps playing it
  nfg: `
    That {n} isn't for me. I'm only the postman.
    My partner likes {n}. I like winning.
    All right, partner, I can take a hint: {n}.
    Partner, your usual: one {n}.
    What are friends for? Opening {n}, mostly.
    All those {n}s from across the table. I do notice.
    I opened {n}. One person here is smiling.
    A {n} for my partner. It's cheaper than flowers.
  `,
  nsg: `
    There's your {n}, partner. Don't make a mess of it.
    Hands off that {n}. It's reserved, damn it.
    I feed my partner {n}s. Keeps the moaning down.
    My partner owes me a dinner for this {n}.
    No {n} now, partner, and we'll both look like donkeys.
    My partner's been shouting {n} with every tile.
    That {n} is for over there. You two can just watch.
    I've got my own plans, but the {n} fan club insists.
  `,
  nxg: `
    Two of us, one {n}, and you lot in the shit.
    My partner wants {n}. I don't ask, I deliver.
    That {n} is for my partner, {v}. Keep walking.
    Waste this {n}, partner, and I'll never shut up.
    My partner does one thing well, and it's {n}s.
    We've got a {n} thing going, {v}. You're not invited.
    I gift-wrapped that {n}. Don't play like crap now.
    My partner's greedy for {n}s. I'm the bloody waiter.
  `,
};
