/*
 * Holds the English table talk for moments during play, as one constant object that other code can
 * import. A key joins two choices: its first letter sets how rough the language is, from clean f
 * through milder s to swearing x, and its second picks the moment, described above each group of
 * three. The value is one block of text with a remark on each line. Braces such as {name} are
 * plain characters here, because a template literal fills in only a dollar sign with braces, so
 * whatever speaks a line has to replace them first. Nothing here runs or changes state.
 */
import type { Lines } from '../lineLists';

/**
 * Backticks let apostrophes, quotes and line breaks stand unescaped, but the layout becomes part
 * of the string: the nine remarks of fk split at line breaks into eleven pieces, the first empty
 * and the last just spaces, and each remark keeps its indent. The b blocks serve three events, so
 * a line there must suit a double, a win and a last tile alike. Blocks about one's own side use no
 * placeholder, while those about an opponent use {name}. {v} stands only in x blocks and only
 * where someone is spoken to, whereas {name} also fits "Who the hell let {name} have good tiles?".
 */
export const plays: Lines = {
  // own side played a double, won the round or is down to one tile
  fb: `
    Was that too loud? I'd hate to gloat.
    We'd like to thank our fans.
    Somebody write that down.
    Ooh, that felt good.
    I'd explain it, but we'd be here all night.
    Look at that. Poetry with dots on.
    Luck? Never heard of it.
    I'd clap, but I'm holding tiles.
    Don't worry, we're as surprised as you are.
    Shall we do that again, slowly?
    Photographs later, please.
    All part of the plan. Don't ask which plan.
    And the crowd goes wild. No? Nobody?
    Talent, or good posture. Hard to say.
    Need a moment, everyone? Take two.
    Is it warm in here, or is it us?
  `,
  sb: `
    Take notes, you geese.
    Damn, I'd ask us for an autograph.
    That noise was somebody's plan dying.
    Anyone else want to doubt us? So quiet.
    I've got a speech ready, if anybody asks. Anybody?
    What the hell was that? Oh yes. Us.
    Put that in your tea and stir it.
    Ouch. I felt that one on your behalf.
    I'd say sorry, but it'd be a lie.
    Frown all you like. It still counts.
    And that's with one eye on the football.
    It's not arrogance if it works.
    Does it sting? It looks like it stings.
    This table's too easy. Is there a harder one?
    Modesty's for people with crap tiles.
    Go on, ask how we did it. We won't say.
  `,
  xb: `
    Don't copy us. You'll hurt yourselves.
    Chew on that, you lovely losers.
    Is that all you've got? Shit, I'd dressed up.
    We play. You lot just shove tiles about.
    I'd hate to play against us. Bloody nightmare.
    Somebody fetch a mop for those tears.
    Hands up who still thinks we're crap. Cowards.
    You may now swear at us.
    Genius. Bloody genius. And humble with it.
    Did we break your plan? It was shit anyway.
    One day we'll lose. Not to you idiots, though.
    Cheer up, it only gets worse.
    Who said luck? Out. Get out.
    That's going on my CV.
    That burning smell is your chances.
    All this skill, wasted on a crap table.
    Shit, were you still playing? Sorry.
    Questions? Complaints? Stick them in the bin.
  `,

  // an opponent played a double or won the round
  fe: `
    All right, {name}, no need to glow.
    Fine, {name}, that was good. I'll say it once.
    Did you have to enjoy it so much, {name}?
    Lovely, {name}. Now do it without the luck.
    Who's been giving you lessons, {name}?
    I was about to do that, {name}. Ask anyone.
    Careful, {name}, you'll start believing in yourself.
    Somebody had a good breakfast.
    Save some for the rest of us, {name}.
    I saw that coming. I just couldn't stop it.
    You kept that quiet, {name}.
    And I thought we were friends, {name}.
    Not bad at all, {name}. Please stop.
    Hold on, {name}, was I supposed to be watching?
    Go on, take your bow. A quick one.
    I taught {name} that. I regret it deeply.
  `,
  se: `
    Damn it, {name}, that was actually good.
    Even a stopped clock, {name}. Even a stopped clock.
    Mind that grin, {name}, it's dripping on the tiles.
    Who the hell let {name} have good tiles?
    Strut on, {name}. Geese do that too.
    That's your luck used up till spring, {name}.
    Oh, now you can play?
    Luck has terrible taste, {name}.
    You look as surprised as we are, {name}.
    So the donkey found the water. Well done, {name}.
    Damn. There goes my good mood.
    Crap, {name}, I'd told everyone you were harmless.
    Stop humming, {name}. It wasn't that good.
    Fluke. Next.
    Don't get up, {name}, nobody's clapping.
    Don't tell me how, {name}. I'd only copy it.
  `,
  xe: `
    Oh, get in the bin, {name}, that was perfect.
    Bullshit, {name}. Nobody's that lucky.
    Even shit floats, {name}.
    Who taught you that, {v}? Sack them.
    Enjoy it, {v}. It's a long wait for the next one.
    Bloody hell, {name}, did you do that on purpose?
    I'd congratulate you, {name}, but I'd choke on it.
    Don't explain it, {v}. You can't.
    Shit, {name}, it's like losing to a cushion.
    Crap player, bloody marvellous tiles. Typical.
    Wave to the crowd, {v}. They're leaving.
    You'll bore people with that for years, {name}.
    Fate has a shit sense of humour, {name}.
    Somebody check {name}'s sleeves. Bloody suspicious.
    Stop grinning, {v}. It's not a bloody wedding.
    I hope your tea's gone cold, {name}. Bloody freezing.
    Right, {name}. Now I'm taking this shit seriously.
    An idiot with a plan. Now I've seen it all, {name}.
  `,

  // own side played the blank double
  fk: `
    The only tile without a worry in the world.
    Two blanks. Like my diary next week.
    Zero and zero. Finally, sums I enjoy.
    Isn't it gorgeous? So clean, so quiet.
    Nothing to see here. Really, nothing.
    I love this tile. It never argues.
    Whoever painted this one went home early.
    Careful, nobody get fingerprints on it.
    Ahh. Like fresh sheets.
  `,
  sk: `
    Two great big zeros. The tile, I mean. Relax.
    Damn pretty, for an empty tile.
    It goes so well with your expressions.
    There's our opinion of your plan, in full.
    Go on, you geese, count the dots.
    Not a drop of ink, and it still hurts you.
    Who's got a blank? Nobody? Damn shame.
    I've had whole chats with you lot like that.
    Snow already? Damn, winter's early.
  `,
  xk: `
    Absolutely nothing, beautifully played.
    That's how many shits we give. Count them.
    Blank, blank, and now you lot look blank.
    Your chances, drawn to scale.
    It's not empty, it's minimalism.
    A mirror, for any idiot who needs one.
    Write your excuses on it. There's bloody acres.
    Frame it. Call it "Losers in the Fog".
    Look at that. It's like a day off from you idiots.
    Have a bite. Zero calories, zero crap.
    Shit, we even do nothing better than you.
  `,

  // an opponent played the blank double
  fh: `
    Nothing at all, {name}? You shouldn't have.
    Did somebody forget to paint it, {name}?
    You're zero pips lighter, {name}. Feel it?
    Short story, that one, {name}.
    Is that a move or a pause?
    Very tidy, {name}. Not a dot out of place.
    Shh. The ghost walks.
    That tile says what I'm thinking, {name}.
    Can I borrow that to write on, {name}?
  `,
  sh: `
    Exactly what I expected from you, {name}. Nothing.
    Your whole plan on one tile, {name}. Blank.
    Great, {name}, a window.
    That's the face you make when you count, {name}.
    Who the hell ordered nothing with extra nothing?
    A goose laid that, {name}. And forgot the yolk.
    Best thing you've said all night, {name}.
    Did it hurt, {name}, letting go of nothing?
    Damn blank face. It's staring at me.
  `,
  xh: `
    Nice self-portrait, {v}.
    All that thinking, {name}, for nothing.
    Your school report's on the table, {name}.
    That tile's emptier than your threats, {name}.
    Bloody hell, {name}, is it switched on?
    No pips, {v}. Even you can count that.
    Shit, do I have to look at that all round?
    That tile knows when to shut up, {name}. Learn.
    Stop nodding, {v}. It's blank.
    I'd insult it, {name}, but there's nothing there.
    Two empty rooms and nobody in, {name}. So you.
  `,

  // an opponent is down to one tile
  fw: `
    One left, {name}? Since when?
    Nobody breathe. {name} has one tile.
    Where did all your tiles go, {name}?
    Put a few back, {name}. Fair's fair.
    Stop chatting, everyone, {name}'s nearly out!
    I don't like how calm you look, {name}.
    What is it, {name}? Blink twice for a six.
    Could somebody block {name}? Anybody? Please?
    I looked away once, {name}. Once!
    One tile! Who was supposed to be watching?
    Take your time, {name}. Really. Take an hour.
    Isn't that your phone ringing outside, {name}?
    Suddenly I can hear my own heartbeat.
    I've just remembered I left the gas on. Game off?
  `,
  sw: `
    Damn, {name}, have you been eating them?
    Who's the donkey that let {name} through?
    Shut the ends! {name}'s coming!
    Crap. Crap, crap, crap.
    Show me, {name}. I'll only scream a little.
    Somebody faint. It'll buy us a minute.
    Don't you dare hum, {name}. It's not over.
    What the hell were we all looking at?
    I hope it's the ugliest tile in the set, {name}.
    Nobody give {name} anything. Not even the time.
    It won't fit, {name}. It can't fit. Damn.
    Damn it, {name}, I had plans for this round.
    Is that smoke, {name}? You should go and check.
    One tile? I've still got half the box.
  `,
  xw: `
    Shit! {name}'s got one tile!
    Wake up, you idiots, {name}'s nearly out!
    How the hell did you get there, {v}?
    That hand was full a minute ago.
    Block it, block it! Oh, we're all useless.
    I'd rather lose to the chair, {name}. No offence.
    Not {name}. Anybody but bloody {name}.
    You can't finish from there, {v}. Can you?
    Get stuck like a normal idiot, {name}!
    One tile from home and still lost, {v}.
    Tiles down, everyone. Let's call it a bloody draw.
    Tell me it's a crap tile, {name}. Lie to me.
    If you go out now, {v}, I'm eating the box.
    Whoever fed {name} can clean up this shit.
    All these clever people, and {name} slips past. Shit.
    Keep it, {name}. Keep it till it bloody rots.
  `,
};
