/*
 * Holds the English comebacks to boasts, insults, friendly words and taunts, and to a bare emoji
 * or quick word. A key is a tier and a category, so f5, s5 and x5 answer the same moment in three
 * tempers, from mild to savage. A bot's choice is kept as an id, not as words: the key followed by
 * a place in the list. The category is one character, so s510 is read as list s5, place 10, the
 * row that begins "Breathe".
 */
import type { Lines } from '../lineLists';

/**
 * The rows must match the count for their list: 13 for f and s and 15 for x in 5 to 8, then 15, 15
 * and 17 in r. Too few rows leave places without words, and extra ones are not drawn. Add at the
 * end, since a row put higher shifts the places after it, which BotMemory holds in its bags. Rows
 * in f don't swear, s goes as far as damn, hell and crap, and {v} stands only in x. A row must
 * also read well with the few words flavourTail may put before or after it.
 */
export const answers: Lines = {
  // answers a boast
  f5: `
    Good. Now tell the tiles.
    Careful, you'll wake the waiter.
    Shall we stand up, or is clapping enough?
    Do you do weddings as well?
    I do love a bit of fiction.
    Pride comes before a pass.
    And then you woke up.
    I'd be worried if I'd been listening.
    Is there a shorter version?
    The last one who said that paid the bill.
    You left out the bit where I win.
    Lovely. Who's playing you in the film?
    Can I have that in writing?
  `,
  s5: `
    Big noise for one goose.
    Who writes your speeches?
    Your mouth's miles ahead of your tiles.
    Feathers down, peacock. We've seen them.
    Put that ego down before you drop it.
    Where the hell do I buy that confidence?
    Boast now, blame the tiles later.
    I'll believe it when donkeys tango.
    Hell of a trailer. I'll skip the film.
    Breathe, {name}. There's no encore.
    Is that a fact or a fever?
    I've heard better crap from the radio.
    Sing the rest, I'm nearly asleep.
  `,
  x5: `
    Bullshit, but nicely delivered.
    Save it for the mirror, {v}.
    Who wrote that one, your fan club?
    You talk gold and play shit.
    The crap's rising tonight. Lift your feet.
    Champion of what, bloody talking?
    Is there an off switch, {v}?
    Even your tiles called bullshit.
    Write it down, {v}. I'll need a laugh.
    Shit, a legend. And I forgot my camera.
    An idiot with a dream. How touching.
    All hail {name}, king of nothing.
    Go home and tell the fridge, {v}.
    Marvellous. Does it do tricks?
    Says who, {v}? Your own echo?
  `,

  // answers an insult
  f6: `
    Ouch. I'll need a minute.
    Was that for me? How sweet.
    My tiles heard that. They're upset.
    Was that out loud? You poor thing.
    And I was going to share my biscuits.
    I'll cry about it on the way home.
    Is this because I'm charming?
    That one had quite a run-up.
    Lovely manners. Are they rented?
    Somebody's been dealt a bad hand.
    Noted. I'll be hurt on Thursday.
    You only tease the ones you like.
    Say it slower, I'm taking notes.
  `,
  s6: `
    Look who's braying.
    I've been called worse by better.
    Hiss all you like, goose.
    Damn, and we were getting on so well.
    I'd be offended if you could play.
    That took more thought than your last move.
    What the hell did I do? Besides shine.
    Crap aim. Have another go.
    Is that your indoor voice, {name}?
    Keep them coming. I collect them.
    From you, that's a medal.
    Feel better? Good. Your tiles don't.
    Rude as hell, and nearly funny.
  `,
  x6: `
    Takes one idiot to spot another.
    Same to you, {v}, with bells on.
    You swear like you play: like shit.
    Poetry. Read us another.
    Shit, I nearly felt something.
    Did a grown-up help you with that, {v}?
    Bullshit. I'm delightful.
    I've had worse from a crisp packet.
    Rich, coming from a walking disaster.
    Wear yourself out, {v}. I'll wait.
    All true, damn it. Where's the insult?
    Even your insults are second-hand crap.
    Thanks, {name}. Complaints go in the bin.
    Is that it, {v}? I'd braced myself.
    Say that to my face, {v}. Oh. You did.
  `,

  // answers a friendly word
  f7: `
    Oh, stop. No, don't stop.
    Say that louder, the others missed it.
    You want to borrow money, don't you?
    Careful, people will think we're friends.
    Likewise. Don't tell anyone.
    Now I'll have to be nice all evening.
    Flattery works on me. Carry on.
    Come every night, will you?
    You're good for my nerves, {name}.
    That's the tea talking.
    Lovely. I'll still try to win.
    That goes straight in my diary.
    I knew there was a heart under those tiles.
  `,
  s7: `
    Crap, I had an insult ready.
    What the hell are you after?
    Say that again, goose. For the record.
    Thanks. It won't save you.
    You're a good old donkey, {name}.
    Kindness? At this table?
    I'd hug you, but you'd see my tiles.
    A polite fox is still a fox.
    Who put manners in your coffee?
    Damn. Now I almost want you to win.
    Fine, I'll ruin your evening gently.
    That was nearly sweet. Are you ill?
    Hell, I'd even lend you my chair.
  `,
  x7: `
    Shit, that was almost human.
    Don't be nice, {v}. It's creepy.
    Bloody hell, feelings. Somebody deal.
    I hate you slightly less now.
    You soft idiot, {name}. Same here.
    Cheers, {v}. I'll beat you politely.
    Crap, there's something in my eye.
    The kindest bullshit I've heard all day.
    You sly shit, what do you want?
    Right back at you, you lovely disaster.
    Stop it, {v}. I've a reputation.
    I'd trust you with anything but dominoes.
    A compliment? Check it for wires.
    Crawler. Louder, though.
    See, {v}? Being decent didn't hurt.
  `,

  // answers a taunt
  f8: `
    Patience. I cook slowly.
    That was the free sample.
    I didn't want to frighten you.
    Good things come to those who pass.
    You'll miss this calm, {name}.
    Was I meant to be in a hurry?
    Everybody's brave between turns.
    All part of the plan. Now, what's the plan?
    Keep teasing. It helps me think.
    That's just what I want you to think.
    You sound worried. Are you worried?
    Bored? Count your tiles again.
    I do my best work when nobody's looking.
  `,
  s8: `
    I've barely taken my coat off.
    Want more? Damn, you're greedy.
    Nice bait. Do I look like a goose?
    I grow on people. So does mould.
    All mouth and no doubles.
    You should see me when I'm awake.
    Crap taunt, {name}. Two out of ten.
    A fox never announces dinner.
    Damn, was I supposed to be trying?
    I was being polite. That's over now.
    Who rattled your cage, parrot?
    Hell, I'm only here for the company.
    Don't rush me. Donkeys get there too.
  `,
  x8: `
    I was being kind.
    It's called suspense, {v}. Look it up.
    It's still enough for an idiot.
    You couldn't scare a bloody napkin.
    You'll beg for this boring shit later.
    The nerve of you, {v}. With that game!
    Talk louder, {v}. Your tiles can't hear.
    Don't rush a masterpiece, damn it.
    You first, {name}. Amaze us, for once.
    Big words from a born spectator.
    Why waste good tiles on crap players?
    Mosquito. All whine, no plan.
    Yap away, {v}. I'm counting.
    I've forgotten better shit than you play.
    Taunting's free. That's why you do it.
  `,

  // a comeback to an emoji or a quick word
  fr: `
    Short and sweet, {name}. Like your plans.
    {name} has spoken. Somebody write it down.
    Was that for me, {name}, or for your tiles?
    I'll have that translated, {name}.
    Save your fingers for the tiles.
    Very moving, {name}. I may need a tissue.
    Strong opinion. Any evidence?
    That'll look lovely in your memoirs, {name}.
    Thanks for the news, {name}. Now the weather?
    Careful, {name}. I can do that too.
    You've been saving that one up, {name}.
    I was just about to say the same. Nearly.
    Is that a tactic, {name}, or a hiccup?
    Talking is allowed, {name}. So is playing.
    And on that note, somebody play a tile.
  `,
  sr: `
    Damn, {name}, don't strain yourself.
    Deep as a puddle, {name}.
    I've had longer chats with a donkey, {name}.
    Somebody hide that button from {name}.
    What the hell am I meant to do with that, {name}?
    Heard, ignored, forgotten.
    All feathers and no goose, {name}.
    Is that a secret signal, {name}? I'm watching you.
    Crap joke, {name}. Good timing, though.
    One more of those and I start singing.
    Nobody asked, {name}. And still you came through.
    Do you charge for that, {name}, or is it charity?
    Parrots get a biscuit for that, {name}.
    Damn, {name}. That's going on the fridge.
    That's the spirit, {name}. Where's the skill?
  `,
  xr: `
    Profound, {name}. Put it on a mug.
    What's that shit supposed to mean, {name}?
    Put the toys away, {v}, and play.
    Ten out of ten for effort, {name}. Shit otherwise.
    Did you lean on something, {name}?
    Speak up, {v}. I don't speak idiot.
    Shakespeare can relax, {name}.
    Tap, tap, tap. Like a woodpecker.
    All that thinking, {name}, and out came crap.
    Useless, {name}, but punctual.
    I'd answer, {name}, but I've bloody standards.
    Don't wave, {v}. The bus has gone.
    I've read deeper bullshit on a sugar packet.
    Keep it up, {name}. Silence was getting cocky.
    Send another, {name}. I was nearly awake.
    That's you all over, {name}: brief and pointless.
    Was that the punchline, {v}, or are you stuck?
  `,
};
