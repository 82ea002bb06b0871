/*
 * Holds the English words behind the quick-talk chips: five ways to say each of the ten tones in
 * each tier. A key is the family u, then the tier, then the tone's letter from TONE, so usg is a
 * bet or a rematch in tier s. Here the tone is what the speaker means, whereas in the t lists the
 * same letter is the tone being answered: uxj calls somebody lucky, and txj replies to that. The
 * rows have no {name} or {v}, so each reads the same whoever is at the table.
 */
import type { Lines } from '../lineLists';

/**
 * countOf gives CHIP_VARIANTS for all thirty lists, so their length changes together: a sixth row
 * in uxa alone lies beyond the count, and a count of six leaves the other 29 lists a row short.
 * The key, not the wording, tells the tone. Rows in uxc and uxf say "idiot", which STRONG_ENTRIES
 * weighs double, though one list is friendly and the other shows respect. A row moved to another
 * letter therefore changes what it is taken to mean, even if its words stay the same.
 */
export const chips: Lines = {
  // brag: the game is mine
  ufa: `
    This one's mine already.
    Do try to keep up.
    I was only warming up.
    Start clapping whenever.
    I've cleared a shelf for this.
  `,
  usa: `
    Damn, I'm good.
    I could win this asleep.
    Stop me, then. Thought not.
    Give up now, you geese.
    Hell of a night to be me.
  `,
  uxa: `
    Game's mine. Tough shit.
    I'm brilliant.
    Shit, even I'm impressed.
    Form a queue, you useless lot.
    Why do I play with idiots?
  `,

  // insult: hits back
  ufb: `
    Says who, exactly?
    You talk better than you play.
    Lovely speech. Now play.
    You read that off a cracker.
    I've seen chairs play better.
  `,
  usb: `
    Quiet, donkey.
    A goose would've seen that.
    What the hell was that move?
    My tiles are smarter than you.
    Damn, you even lose badly.
  `,
  uxb: `
    You play like shit, mate.
    Shut up and lose.
    Talk crap, play crap. Neat.
    Who let this idiot near tiles?
    Bullshit, with sugar on top.
  `,

  // friendly: praise, thanks
  ufc: `
    Glad I sat at this table.
    Cheers, I needed that.
    You lot can stay.
    Well played, friend.
    I like it here.
  `,
  usc: `
    Damn, I like you lot.
    Thanks, you daft donkey.
    I take back half of it.
    Not bad at all, damn it.
    Nicest geese in town.
  `,
  uxc: `
    That's lovely of you.
    Thanks, you glorious idiot.
    I'd miss you useless lot.
    Shit, I'm welling up.
    You're all right, no bullshit.
  `,

  // taunt: is that all?
  ufd: `
    Is that all you've got?
    Wake me when it starts.
    Was that the whole plan?
    Any day now, friends.
    I've met scarier pigeons.
  `,
  usd: `
    That's it? Hell, I dressed up.
    Damn, and you were so loud.
    My donkey's yawning.
    Try playing. It's fun.
    Wake up, goose. It's started.
  `,
  uxd: `
    Bloody hell, is that it?
    All that noise for this crap?
    You call that shit a move?
    Do idiots get a second try?
    Useless. Next!
  `,

  // laughter
  ufe: `
    Ha! There goes my tea.
    Stop it, my sides hurt.
    Ha! I'm telling everyone.
    Hahaha, again, again!
    I'm crying over here.
  `,
  use: `
    Ha! What the hell was that?
    Damn, I just snorted.
    Hahaha, you absolute goose.
    Even the donkey's laughing.
    Worth the evening, that.
  `,
  uxe: `
    Bloody hell, I'm dying here.
    Ha! What a shitshow.
    Hahaha, you poor idiots.
    Can't see my bloody tiles. Ha!
    Oh, crap, I've got hiccups.
  `,

  // respect for a play
  uff: `
    Now that was a move.
    I'm stealing that one.
    I didn't see that coming.
    Where did you learn that?
    All right, that was clever.
  `,
  usf: `
    Damn. That was clean.
    Hell of a tile, that.
    I hate how good that was.
    Not such a donkey after all.
    Who the hell taught you that?
  `,
  uxf: `
    Shit. That was class.
    Bloody hell, you can play.
    Beautiful, you sneaky shit.
    I'm framing that one.
    Smart. Now I'm the idiot.
  `,

  // a bet, a rematch
  ufg: `
    Loser buys the tea.
    Again! Nobody goes home.
    Rematch, same chairs.
    Bet you can't do that twice.
    One more, then bed. Promise.
  `,
  usg: `
    Loser does the dishes.
    Rematch, unless you're chicken.
    Another. To hell with sleep.
    I want my crown back.
    Bet you a goose I win.
  `,
  uxg: `
    Again, you jammy shits.
    Double or quits, muppets.
    Loser sings. Loudly.
    A fiver says I win.
    Rematch. That one was bullshit.
  `,

  // calm down and play on
  ufh: `
    Less talk, more tiles.
    Breathe. It's only dominoes.
    Whose turn is it, anyway?
    The tea's getting cold. Play.
    Easy now. One tile at a time.
  `,
  ush: `
    Damn it, just play.
    Cool it, you geese.
    Save the fight for the bill.
    Who the hell cares? Your go.
    Even donkeys take turns.
  `,
  uxh: `
    Shut up and play a tile.
    Enough bullshit. Whose go?
    Nobody gives a shit. Play.
    Sit down, you noisy idiots.
    Less crap, more dominoes.
  `,

  // somebody cheats
  ufi: `
    Show me your sleeves.
    I saw that. I saw that!
    Eyes off my tiles, please.
    Funny sort of shuffling.
    Did that tile just move?
  `,
  usi: `
    Who's the magician here?
    That tile grew legs, damn it.
    Count them again, you sly fox.
    What the hell's up your sleeve?
    I smell a rat with a spare six.
  `,
  uxi: `
    Bullshit. That tile's been out.
    Cheating, and badly.
    Shuffle again, you crook.
    What's this crooked shit?
    How many sixes is that?
  `,

  // somebody is only lucky
  ufj: `
    Luck did that, not you.
    Lend me that luck sometime.
    The tiles did all the work.
    Got friends in the boneyard?
    You blinked and won.
  `,
  usj: `
    Lucky goose.
    How the hell did you get that?
    A donkey wins with that hand.
    Damn, they ought to tax luck.
    Skill? Like hell it was.
  `,
  uxj: `
    Jammy shit, that's all.
    No brains, just bloody luck.
    Any idiot wins with those.
    Luck's carrying your crap game.
    Shit, leave some luck for us.
  `,
};
