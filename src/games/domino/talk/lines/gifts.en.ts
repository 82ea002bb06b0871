/*
 * Holds what a speaker at the table says when a bad move has thrown the round away, seen from
 * three sides: the speaker's own blunder, the partner's, and that of a player the speaker can
 * thank for it. Each list is one template string with a line of talk per row. The index spreads
 * this object into its English table, and readRows cuts the strings into arrays. Nothing here
 * picks a line or fills a placeholder, so the key alone says who blundered, and the wording under
 * it has to fit that side.
 */
import type { Lines } from '../lineLists';

export const gifts: Lines = {
  // my own bad move gave the round away
  f0: `
    I saw it the second I let go.
    Nobody saw that. Did anybody see that?
    It looked so much better in my head.
    That wasn't me. That was my hand.
    I'd like to report myself.
    There's always one. Tonight it's me.
    That tile will keep me awake.
    Can we play that bit again? Slower?
    I worked hard on that mistake.
  `,
  s0: `
    Damn it, I'm the donkey.
    What the hell was I thinking?
    Crap. Can I have that tile back?
    One golden egg, and I dropped it.
    I'd blame somebody, but I looked. It's me.
    Even the table winced.
    Go on, {name}, say it. I already have.
    A whole hand, and I played the one key.
    My brain was out. It's just got back.
  `,
  x0: `
    I'm an idiot. Put it in the minutes.
    Not a bloody word, {v}.
    What a shit move. Whose was it? Oh.
    Don't look at me, {v}. I can't either.
    That tile can go in the bloody Nile.
    I had one job, {name}. I gave it away.
    Shit. I was so busy being clever.
    Go on, {v}, shout at me. I'll join in.
    With me around, who needs enemies?
    Crap. I'd sack me, but I'm all I've got.
    Take these tiles off me. I'm bloody unsafe.
  `,

  // my partner threw our round away
  f1: `
    Whose friend are you, {name}, exactly?
    Did they pay you, {name}? Do I get half?
    I'm not angry, {name}. I'm just staring.
    We'll laugh about it one day. Not this one.
    Hello, {name}. I'm your partner. We've met.
    I had plans for that round, {name}.
    A big heart's a terrible thing in a partner.
    My tiles are asking about you, {name}.
    Take your time, {name}. Explain it to me.
    I looked away for one second, {name}. One.
  `,
  s1: `
    What the hell, {name}? We had that!
    You fed the fox, {name}, and held the gate.
    I want a transfer, {name}. Any damn table.
    Crap, {name}. I'd started my victory speech.
    My left shoe would've played the other one.
    That's no slip, {name}. That's a vocation.
    Damn it, {name}, the enemy sits over there.
    I asked for a partner. They sent a goose.
    Whatever they paid, {name}, I'd have doubled.
    I've seen donkeys do less damage, {name}.
  `,
  x1: `
    {name}, you magnificent bloody traitor.
    A chair's useless too, {name}, but loyal.
    Shit, {name}. I've had kinder enemies.
    I'll play alone, {v}. Hold my coat.
    Tell me you sneezed, {name}. Lie to me.
    Bloody hell, {name}. Blink if it's blackmail.
    Next time, sit on your bloody hands, {v}.
    That was our round, {v}. Was.
    I build, {name}. You bring the bloody digger.
    We share a score, {name}. Not a bloody brain.
    Next time pass, {name}. Even if you can play.
    I defended you, {v}. In public. Damn.
  `,

  // this player threw the round away: thanks for the gift
  f9: `
    For me? And it isn't even my birthday.
    You shouldn't have. Really.
    I didn't get you anything, {name}.
    Is there a receipt, in case it doesn't fit?
    Delivered to the table, too. What service.
    We'll name a chair after you.
    I was in trouble. Then there was you.
    So generous. Are you like this at home?
    Let me know if you need help carrying more.
  `,
  s9: `
    The fox would like to thank the henhouse.
    Damn, don't ever change.
    Good goose, {name}. Have some bread.
    Hell of a host, you are.
    You held the door and took my coat.
    I'd send flowers, but damn, the prices.
    Who needs luck when there's you?
    Thank the donkey. It carried us home.
    I had a clever plan. Yours was quicker.
  `,
  x9: `
    Lovely gift, {v}. Any more at home?
    What an idiot. Sorry, what a friend.
    Best shit move I've ever been given.
    It's not robbery if you bloody insist.
    Cheers, {v}. You lose beautifully.
    Put your feet up, {v}. You've done enough.
    Even your crap comes with a ribbon.
    I tried to lose. You wouldn't hear of it.
    Your brain took the night off, {v}. Tip it.
    Clap, everybody. Useless has a champion.
    I owe you a damn statue, {name}.
  `,
};
