/*
 * Supplies the English teasing about how somebody plays rather than about what a move did to the
 * score. Most of the lists answer a repeated pattern in a player's choices or pace, while the
 * slow-move ones answer a single turn. The text only assumes that the habit has been noticed:
 * nothing here weighs tiles or measures time, so rewording a line leaves its trigger as it was.
 * The strings pass through the index, which merges them with the other topics and splits them into
 * one entry per row.
 */
import type { Lines } from '../lineLists';

/**
 * The second letter of a key names the habit, and two pairs are opposites: a against c for heavy
 * or light tiles, y against t for fast or slow. A line moved across a pair would mock the wrong
 * thing. Slow moves have no f list, so a lookup of ft finds nothing. In the q lists {n} is a tile
 * number, written both as "a {n}" and "{n}s", so its filling must read well in both: 6 gives "a 6"
 * and "6s". "Six other numbers" holds for tiles numbered 0 to 6, seven values less the one named.
 */
export const habits: Lines = {
  // this player always throws the heaviest tile first
  fa: `
    Heaviest first, {name}. I set my watch by you.
    You pack light, {name}. Are we going somewhere?
    Do the big tiles frighten you, {name}?
    You'd sell the piano before unpacking, {name}.
    Careful as ever, {name}. My bank should hire you.
    Is there a prize for the lightest hand, {name}?
    Big tiles never last long at your place, {name}.
    Hang on to a heavy one, {name}. Live dangerously.
    Do you do house clearances too, {name}?
  `,
  sa: `
    Who told you big tiles explode, {name}?
    Even donkeys carry a bit of weight, {name}.
    You plan to lose cheaply, {name}. Inspiring.
    Heavy one first. Who wound you up, {name}?
    One trick, {name}, and it's a heavy one.
    I could go for a smoke and still call it, {name}.
    Do your big tiles ever see a second turn, {name}?
    They're dominoes, {name}, not anvils.
    Big tile gone, brave face on. Every damn time.
  `,
  xa: `
    That's not tactics, {name}, that's bin day.
    You drop the big ones like bad debts, {v}.
    I've met vending machines with more mystery, {v}.
    Heavy one first, {name}. What a thriller.
    I know your bloody hand by its weight, {name}.
    You'd throw out the table if it had dots.
    An idiot taught you that rule, {name}. It stuck.
    You'd throw the double six off a lifeboat.
    Afraid of the count, {v}? Sensible, for once.
    Big tile out, {name}, small crap kept. Masterful.
    Keep one heavy tile, {name}. Live a bit, damn it.
  `,

  // this player plays light tiles and saves the heavy ones
  fc: `
    Saving the big ones for your birthday, {name}?
    You feed us crumbs and keep the cake, {name}.
    Small change again, {name}. Where are the notes?
    How do you even lift that hand, {name}?
    Is there a shelf under that hand, {name}?
    One sudden ending, {name}, and you're skint.
    Your heavy tiles must feel very loved, {name}.
    A light one. Who'd have thought it?
    You're brave, {name}. Or you can't add up.
  `,
  sc: `
    You're the best donkey we have, {name}. Carry on.
    I love beating you, {name}. You're worth so much.
    That's a museum you're holding, {name}.
    Your plan has one flaw, {name}: the end.
    Did you read the rules upside down, {name}?
    Let a heavy one out, {name}. It needs the air.
    Keep saving, {name}. Somebody has to pay for us.
    Another tiny tile. The suspense is killing nobody.
    Do the big ones pay you rent, {name}?
  `,
  xc: `
    The big ones don't get lighter, {v}.
    You're sitting on a heap of heavy shit, {name}.
    Another crumb. Don't bankrupt yourself, {v}.
    When this blows up, {name}, I want a seat.
    Brave or stupid, {name}? I've put money on stupid.
    You'll need a lorry to count that hand.
    Saving them for later? There's no later, {v}.
    Bloody hell, {name}, are you laying foundations?
    Don't lose, {name}. We'd need a bigger bloody pad.
    Even your tiles want out, {name}. Bloody hostages.
    Who saves the worst till last, {name}? An idiot.
  `,

  // this player plays {n} whenever there is a choice
  fq: `
    Give {name} a choice, and out comes a {n}.
    And for {name}, the usual: {n}.
    Shall we just call you {n}, {name}?
    The other numbers are getting jealous of {n}.
    You never could walk past a {n}, {name}.
    I bet your phone number's all {n}s, {name}.
    {n}! I'd have been worried otherwise, {name}.
    You two again? Hello, {name}. Hello, {n}.
    Some people have a lucky number. You have {n}.
  `,
  sq: `
    {n}, {n}, {n}. You're a doorbell, {name}.
    There are six other numbers, {name}. Not just {n}.
    Does {n} know you're this keen, {name}? Damn.
    I hide my {n}s when you sit down, {name}.
    One day {n} will break your heart, {name}.
    Show a donkey a carrot, show {name} a {n}.
    Hell will freeze before you skip a {n}, {name}.
    Stop me if you know this one: {name} and a {n}.
    We get it, {name}. You like {n}. Move on.
  `,
  xq: `
    You'd play a {n} at a funeral, {v}.
    {n}? Bloody hell, {name}, get a second idea.
    Take away the {n}s, {name}, and you've got shit.
    Surprise me, {name}. Oh, shit, it's {n}.
    One thought in there, {name}, and it's {n}.
    Blindfold you, {v}, and out comes a {n}.
    I hear {n} in my sleep now, {name}. Cheers.
    Who keeps feeding this idiot {n}s?
    Thanks to you I know where the {n}s live, {v}.
    Leave that {n} alone, {name}. It's tired.
    I'd block {n} out of pure bloody spite, {name}.
  `,

  // this player moves at once, without thinking
  fy: `
    Easy, {name}. The tiles aren't hot.
    I blinked, {name}. What did you play?
    Did you look at that one, {name}?
    You'd answer the phone before it rings, {name}.
    Somebody's double-parked.
    Thinking's free, {name}. Try a little.
    Let me enjoy my own move first, {name}.
    {name} plays as if there's a bus to catch.
    Is your tea getting cold, {name}?
  `,
  sy: `
    That wasn't a move, {name}, that was a sneeze.
    Take a second, {name}. Take two, they're small.
    Do you buy shoes like that too, {name}?
    Did a donkey kick that tile out, {name}?
    Fast, I'll give you. Good, we'll discuss.
    Who the hell's chasing you, {name}?
    Your hand left before your head, {name}.
    Instant coffee takes longer, {name}.
    Careful, {name}, a thought nearly caught you.
  `,
  xy: `
    Your brain's still parking the car, {v}.
    Even idiots pause, {name}. For effect.
    Bullshit at the speed of light, {name}.
    Try thinking, {v}. We'll hold your coat.
    Shit, {name}, was that a move or an accident?
    You play like the bloody place is on fire, {name}.
    That shit move would've waited for you, {name}.
    Your tiles must have whiplash, {name}.
    That fast, and still late to the point, {v}.
    The dots mean something, {name}. Bloody look.
    Paid by the tile, {name}? Shit money, I hope.
  `,

  // this person took more than twelve seconds over a move
  st: `
    I was young when your turn started, {name}.
    It's a domino, {name}, not a mortgage.
    Welcome back, {name}. How was the trip?
    All that thinking, {name}, and out came that?
    We nearly sold your chair, {name}.
    A goose lays faster than that, {name}.
    Did you phone a friend, {name}? A donkey, was it?
    Hell, {name}, I forgot what we were playing.
    Somebody tell the others the game's back on.
    The tea went cold. Then summer came and warmed it up.
  `,
  xt: `
    You thought about that, {v}? On purpose?
    Shit, {name}, I thought you were a photograph.
    Chess is next door, {name}. It's shit there too.
    Glaciers overtook you, {name}. Bloody glaciers.
    Bloody hell, {name}, I'd started on breakfast.
    All that smoke, {name}, and no bloody fire.
    I've waited less for a bloody passport, {name}.
    You weren't thinking, {v}, you were parked.
    You had it upside down, {v}, didn't you?
    The waiter dusted you, {v}. Twice.
    Next time send a postcard, {name}.
    We could've played a round without you, {v}.
  `,
};
