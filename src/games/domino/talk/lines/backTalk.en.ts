/*
 * Gives the English replies to six tones of talk: laughter, respect, bets, calls for calm, and
 * charges of cheating or of luck. A key is the family t, then the tier, then the letter that TONE
 * gives the tone, so tsh answers a call for calm in tier s. The tones a to d have their answers in
 * plain banter, under 5 to 8. The Arabic texts use the same keys and an id names no language, so
 * tsh4 is a place in both.
 */
import type { Lines } from '../lineLists';

/**
 * Position gives a letter its meaning: in tff the first f is the tier, the second is respect. Each
 * list has eight rows. pickLineId shuffles the places 1 to 8 and takes them from the end, so all
 * eight are said before a new bag is made; if that bag would start with the place just said, its
 * ends are swapped. Bags hold places, not words, so a repeated row would count as two lines. The
 * count is read only when a bag is filled. Some rows speak to {name} and others about them, so the
 * name must fit both.
 */
export const backTalk: Lines = {
  // answers a laugh
  tfe: `
    Was it the joke, {name}, or your hand?
    I'd laugh too, {name}, but I've seen my hand.
    That's a nervous laugh if ever I heard one.
    Careful, {name}, you'll drop your tiles.
    Laugh now, {name}. Tiles have long memories.
    Go on, {name}, share it with the class.
    I like that laugh. It sounds expensive.
    At least one of us is having a good game, {name}.
  `,
  tse: `
    Save some, {name}. There's a hell of a lot to come.
    Is that a laugh, {name}, or a goose in a lift?
    Hyenas laugh too, {name}. Terrible at dominoes.
    Damn, {name}, it wasn't that good.
    Wait till you hear the one about your last move.
    Laugh it up, {name}. It's cheaper than a doctor.
    Somebody pat that donkey on the back.
    You'll want that laugh back at the count, {name}.
  `,
  txe: `
    Laugh, {name}. Somebody has to enjoy your game.
    What's so funny? Oh, your tiles.
    Bloody hell, was that a laugh or a gearbox?
    Giggle away, {v}. The count's no comedy.
    Laughing in all that shit. I admire you, {name}.
    Shit, {name}, I haven't told you the score yet.
    You'd laugh at a bus timetable, {v}.
    Who wound you up, {v}? You're still going.
  `,

  // answers respect
  tff: `
    Thank you, {name}. Let's pretend I planned it.
    I had a good teacher, {name}: your mistakes.
    It was nothing, {name}. But do go on.
    Somebody noticed! I could cry.
    From you, {name}, that counts double.
    Careful, {name}, I'll start giving lessons.
    I'd take a bow, but this chair's too comfy.
    You've got taste, {name}. Since about a minute ago.
  `,
  tsf: `
    Damn right, {name}. What took you so long?
    Even a goose gets it right now and then.
    Hell, {name}, I surprised myself.
    Respect won't buy you any mercy, {name}.
    You clap well, {name}. It's a start.
    When a fox says well done, I count my tiles.
    Now I've got to do it again.
    Join the fan club, {name}. You'd be the second.
  `,
  txf: `
    No shit, {name}. I'm brilliant.
    You're just used to crap, {name}. It was average.
    Bloody right. Where's my statue?
    Praise? What have you broken, {v}?
    Truth is, I've no clue what I did.
    Finally, {v}. I was about to clap myself.
    Tell the others, {v}. They're slower.
    Even an idiot knows art when it hits the table.
  `,

  // answers a bet or a rematch
  tfg: `
    You're on, {name}. Bring a snack.
    What are we playing for, {name}? Pride or biscuits?
    Any time, {name}. I've nowhere better to be.
    Same chairs, same tiles, new excuses?
    Shake on it, {name}, before you think it over.
    Only if you promise to sulk nicely, {name}.
    I never say no to a sure thing.
    Ask your tiles first, {name}. They do the work.
  `,
  tsg: `
    You're on, {name}. Damn, I love a volunteer.
    Chickens ask for odds, {name}. Are you asking?
    Hell, yes. Quick, before {name} wakes up.
    Bet what, {name}? You've lost your nerve already.
    Even a donkey avoids the same hole twice, {name}.
    Fine, but I'm not carrying you home again.
    What the hell. I'd only be sleeping.
    Put it in writing, {name}. Foxes forget.
  `,
  txg: `
    You lose for free. Why the hell pay?
    Bet your excuses, {v}. You've got plenty.
    Done. Winner gloats, loser shuts up.
    Against you, {name}? I'd bet the furniture.
    It's wrong to take money from idiots. How much?
    With that game, {v}? Keep your bus fare.
    Any time, {name}. Bring luck, your skill's crap.
    Brave and useless. I accept, {v}.
  `,

  // answers "calm down, play"
  tfh: `
    I am calm, {name}. This is my calm face.
    Yes, teacher. Sorry, teacher.
    Right you are, {name}. Where were we?
    You're the sensible one tonight, {name}? Since when?
    Who's shouting? I'm talking with feeling.
    Peace it is, {name}. Until the next tile.
    I can talk and play, {name}. It's called talent.
    Pity. I was just getting interesting, {name}.
  `,
  tsh: `
    Who made you the referee, {name}?
    I'm calm as hell, {name}.
    You want quiet, {name}? Play with fish.
    All right, {name}, keep your feathers on.
    I'll calm down when my tiles do.
    Hell, {name}, the shouting's half the fun.
    One moment, I'm insulting people in order.
    Let a donkey bray, {name}. It's been a long day.
  `,
  txh: `
    I'm serene, {v}.
    Who put an idiot in charge of peace?
    I'll play when I've finished being rude, {name}.
    Fine, a truce. You're still crap, though.
    Shit, {name}, are you my doctor now?
    Quiet won't help you think, {v}. Nothing will.
    Damn, and I'd saved the best insult for last.
    Relax yourself, {v}. Swearing is my yoga.
  `,

  // answers "you cheat"
  tfi: `
    Me? I can hardly count, {name}.
    Search me, {name}. You'll find biscuits.
    If I cheated, {name}, I'd do better than this.
    Cheat? I've never even read the rules.
    Nobody says that when I pass, {name}.
    I'm hurt, {name}. Hurt and innocent.
    It only looks like magic from over there.
    Next time you shuffle, {name}. I'll have a nap.
  `,
  tsi: `
    Cheat? I'm too damn lazy, {name}.
    That's just "well played" in a temper, {name}.
    What the hell would I steal, {name}? Your tiles?
    You can't count to seven, and I'm the crook?
    Call the police, {name}. They owe me a game.
    One egg goes missing and they blame the fox.
    A donkey loses too, {name}. It doesn't sue.
    Hell, {name}, I was framed by my own talent.
  `,
  txi: `
    Shit, {name}'s onto me. Act natural.
    Cheat against you? Why waste the effort?
    Who'd cheat for a hand this crap, {v}?
    Prove it, {name}. And leave my cup alone.
    You'd lose to an honest idiot too, {name}.
    It's called looking at the table, {v}. Try it.
    Check my sleeves, {v}. Then check your brain.
    A crook? I can't even lose a tile.
  `,

  // answers "you are lucky"
  tfj: `
    Shh, {name}, you'll scare it away.
    You haven't seen me look for parking, {name}.
    Sit closer, {name}. It might spill over.
    Luck? I've been training it for years.
    I queued for that luck, {name}. Like everyone.
    I'd say the same in your chair, {name}.
    Lucky in dominoes, unlucky in everything else.
    Somebody has to be, {name}. I drew the straw.
  `,
  tsj: `
    Damn right, {name}. I got to play you.
    Blame luck, {name}. It can't answer back.
    Luck dealt me crap, {name}. I did the cooking.
    Even luck picks its friends, {name}.
    You had luck too. You sat on it like a goose.
    Hell, {name}, somebody had to take your share.
    Call it luck, {name}, if it helps you sleep.
    A donkey with luck still has to do the walking.
  `,
  txj: `
    If it's luck, {name}, why's it never bloody yours?
    Yes, I'm lucky. And you're simply crap, {name}.
    Then what's your excuse, {v}?
    Luck? Bullshit. I was up all night doing sums.
    Any idiot can have luck, {v}. What happened to you?
    Buy a horseshoe, {v}.
    Shit, {name}, don't tell my luck where I live.
    Talent looks like luck from down there, {v}.
  `,
};
