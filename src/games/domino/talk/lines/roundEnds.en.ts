/*
 * Provides the English remarks for the end of a round, mostly aimed by name at someone on the
 * other side. Who is speaking changes with the situation: in some blocks the speaker has won and
 * teases a loser, in others the speaker has lost and grumbles at the winner. Choosing the wrong
 * block would therefore turn the meaning round, not just the mood. The order of the two letters in
 * a key matters for the same reason: the first is the roughness and the second the situation, so
 * xf is a rough line after winning a blocked count, and fx a clean one after losing it.
 */
import type { Lines } from '../lineLists';

export const roundEnds: Lines = {
  // this loser was left with the most pips; {n} counts them (20 or more)
  fn: `
    You saved {n} for later, {name}. It's later.
    {n}, {name}. I counted twice, out of joy.
    {n} pips, {name}? Did you play at all?
    Thank you, {name}. All {n} of you.
    {n}! You could open a shop, {name}.
    {n} left over, {name}. Anyone bring a trolley?
    {n}! Careful standing up, {name}.
    {name}, {n}. It has a nice ring to it.
    {n}, {name}. My barber's going to love this one.
  `,
  sn: `
    Hell, {name}, {n}? I've paid less rent.
    {n}, {name}. Your hand needs its own postcode.
    Nobody gets stuck with {n} by accident, {name}.
    {n} pips of pure crap, {name}. Lovely.
    {n}, {name}. Damn, we'll need the other pencil.
    I ran out of fingers, toes and friends. {n}!
    {n}! Ask for a receipt, {name}.
    {n}? The table's leaning your way, {name}.
    Damn, {name}, {n}. Were you expecting guests?
  `,
  xn: `
    {n}! Even your crap had crap, {name}.
    {n}, {name}. Take a bow.
    That's not a loss, {v}. {n} is a landslide.
    You hugged {n} pips to the end, {v}. For what?
    {n}, {name}! The bloody bin men want a word.
    It took two of us to count your {n}, {v}.
    Swap those {n} for one idea, {name}.
    {n} in one hand, {name}. No wonder it stank.
    {n}! Never stop being this crap, {name}.
    {n}! Which idiot was meant to stop you, {name}?
    {n}, {name}? Shit, I'd have eaten a couple.
  `,

  // this player was one tile from going out, and lost the round
  fj: `
    Nearly doesn't count, {name}. I asked.
    I was scared, {name}. I can admit it now.
    You had your coat on already, {name}. Sit down.
    One more turn and we'd be hating you, {name}.
    What was it, {name}? Go on, show us the tile.
    That last tile's going to follow you home, {name}.
    I saw you warming up the victory speech, {name}.
    One tile. So near, it's almost rude.
    Shall I tell people you won, {name}? I don't mind.
  `,
  sj: `
    You sat down on a win, {name}, and it moved.
    You'll be awake at three, thinking of that tile.
    Goose cooked, {name}, and you dropped the plate.
    Hell is one tile away, {name}. You've been.
    I'd rehearsed my excuses, {name}. Damn waste.
    All that swagger, {name}, and one tile too many.
    Take the tile home, {name}. A fine souvenir.
    Who told the band to start, {name}?
    One damn tile, {name}. I'd be sick.
  `,
  xj: `
    You were this close, {v}. And still shit.
    Put the arms down, {v}. You lost.
    That tile's crap, {name}, and it outplayed you.
    I've seen idiots lose. Never with such suspense.
    Don't cry on the tile, {name}. It's rented.
    From hero to crap in one tile, {name}.
    The win was right there, {name}. You waved at it.
    You choked on the last bite, {v}.
    One bloody tile, {name}. I'm telling everyone.
    Shit happens, {name}. To you, with one tile left.
    Bloody hell, {name}, I'd already said well done.
  `,

  // the table is blocked and lost, and the speaker still holds the blank double
  fz: `
    It weighs nothing, {name}, and I still couldn't lift it.
    I kept the double blank for luck, {name}. Don't.
    I've got nothing, {name}. On both sides.
    You won, {name}, but who's got the double blank?
    Not a dot on this one, {name}. Go and count elsewhere.
    The cleanest tile in the set, and it didn't help.
    Take the points, {name}. I'm keeping the blank.
    My double blank and I would like a rematch, {name}.
    Look, {name}, a double blank. I lose in style.
  `,
  sz: `
    Zero pips on this, {name}. I want a recount.
    Double blank, {name}. Same as my expression.
    Your win's as empty as this tile, {name}.
    This one adds damn all to your score, {name}. Enjoy.
    The one tidy thing I own, and it's useless.
    If blanks won prizes, {name}, hell, I'd be rich.
    I'm the donkey who guarded a blank, {name}.
    I kept asking it for help, {name}. Blank damn stare.
    I raised this blank by hand, {name}. Not one thank-you.
  `,
  xz: `
    Don't read it all at once, {v}.
    I'm an idiot, {name}, but a lightweight one.
    I wrote my opinion of your win on it, {name}. Look.
    Shit, {name}, I've been guarding a bloody bar of soap.
    Count this one, {v}. Take your time.
    I held on to nothing, {name}, and got shit for it.
    Both halves empty, {name}. Remind you of anybody?
    Some use you were, double blank.
    The only honest tile in this crap game, {name}.
    Locked in with this bloody ghost, {name}. Lovely.
    You beat a tile with no dots, {v}. Ring the papers.
    I'd throw it at the wall, {name}, but it's innocent.
    As new, {name}. Never been used. Bloody typical.
    Blank here, blank there, and bullshit from you, {name}.
    A locked table and an empty tile. What a shit evening.
    I kept this and played the good ones. Bloody genius.
    Want to swap, {name}? Your win for my lovely nothing.
  `,

  // the table is blocked, and own side wins the count
  ff: `
    I did the maths, {name}. You did the shopping.
    Turn them over, {name}. Don't be shy.
    I do love a game that ends in arithmetic.
    Count slowly, {name}. I want to enjoy it.
    No way out, {name}, and the bill's on your side.
    Fewer dots, {name}. That's the whole secret.
    Locked! Now we'll see who's been hoarding, {name}.
    Pockets out, {name}. Let's see the damage.
    Nobody move. Except you, {name}, you can count.
  `,
  sf: `
    You brought a suitcase to a locked door, {name}.
    Put the tiles down, {name}, and step away from the sum.
    Not pretty, {name}, but damn it, it counts.
    Check it again if you like, {name}. I've got all night.
    Don't shake the table, {name}. It's locked, not stuck.
    Hell of a time to be holding all that, {name}.
    Are you sitting down, {name}? It's a big sum.
    Drop it all here, {name}. Mind your damn toes.
    Can you count that high, {name}? I'll help.
  `,
  xf: `
    Locked, {name}, and you're full of shit. By weight.
    No exit and no excuse, {v}.
    The lock's free, {name}. The bloody pips cost extra.
    End of the road, {name}. Shit view, isn't it?
    One under the saucer too, {name}? Nice try.
    You got out-counted, {v}. By me. Think about that.
    Sulk all you like, {name}. The sum stays shit.
    Add it up, {v}. Borrow my fingers.
    Nowhere to go, {name}, and all that crap to carry.
    You kept every dot for me, {name}. Bloody kind.
    Who collects dots for a living? Some idiot, clearly.
  `,

  // the table is blocked, and own side loses the count
  fx: `
    You won by arithmetic, {name}. How romantic.
    It's not a loss, {name}. It's a storage problem.
    I was winning in my head, {name}.
    So, who wants to buy some dots?
    I had such nice tiles, {name}. Too many, it seems.
    Count again, {name}. For my sake.
    My tiles and I were just getting started, {name}.
    One little gap, {name}, and you'd have seen something.
    All dressed up, {name}, and no end to go to.
  `,
  sx: `
    Don't dance, {name}. You won standing still.
    You call that winning, {name}? I call it parking.
    A win's a win, {name}. Even that ugly one.
    What the hell was I saving all these for?
    You didn't beat me, {name}, the abacus did.
    Go on, {name}, count my crap. Out loud.
    Somebody pass me a tin-opener for this table.
    Locked? Damn it, {name}, I'd just got comfy.
    Hell, {name}, one more turn. I only wanted one.
  `,
  xx: `
    Bloody bookkeepers. Well done, {name}.
    Shit, {name}, is there a discount for bulk?
    You won a traffic jam, {v}. Be proud.
    My hand was shit, {name}, but there was plenty of it.
    Bullshit, {name}. I demand a door.
    I'm sitting on a fortune in crap, {name}.
    Lucky bloody subtraction, {v}.
    Stop grinning, {name}. Maths did the bloody work.
    I kept everything, like an idiot. Here, {name}, count.
    Enjoy the silence, {v}. I'm only reloading my excuses.
    Beaten by a shut door, {name}. Bloody furniture.
  `,
};
