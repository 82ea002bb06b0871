/*
 * Supplies the English sentences for the chat around a match, from the nerves before kick-off
 * through goals, cards and lulls to the talk after the whistle. It is plain data with no logic:
 * the topic picks the moment, and the group under it picks whose mouth the sentence suits, a fan
 * of the side concerned (ours), a fan of the opponents (theirs) or anybody (all). Words in braces
 * are gaps for the facts of the running match, so a sentence only makes sense in a topic where
 * those facts exist. The imported type sets the shape that the topics and groups must keep.
 */
import type { Phrasebook } from './topics';

/**
 * Ours and theirs follow the side of the player or team in the event, not who profits. After an
 * own goal, his own fans speak from ours ("we still love you") and the opponents from theirs
 * ("We’ll take it"); for a save, ours is the shooter's side and theirs the keeper's. So {team} in
 * a theirs sentence is the other side: "Well played {team}" comes from the losers. In sub, {who}
 * comes on and {other} goes off. Silence sentences must do without score, minute or scorer, since
 * there is no news to fill them, and replies open with {friend}, the person answered.
 */
export const ENGLISH: Phrasebook = {
  before: {
    ours: [
      'Hello everybody. Nervous? Me? Only since breakfast',
      'Lucky scarf: on. Lucky mug: on. {team}, it’s up to you now',
      'My neighbour supports {rival}. I really, really need this one',
      'I told my boss I have a dentist appointment. Come on {team} 😇',
      'If {team} play like last week we’re fine. If they play like the week before… let’s not',
      'I said I’d stay calm today. I have already said that twice',
    ],
    all: [
      '{home} v {away}, the kettle is on, the phone is on silent. Ready',
      'Who’s here already? Roll call 🙋',
      'I only came for the chat, the football is a bonus',
      'Last time these two met I lost my voice and a bet',
      'Prediction time: at least three goals and one argument about a throw-in',
      'My dad says 0-0. My dad always says 0-0. One day he will be a genius',
      'Is it too early for snacks? Asking for me',
      'Referee looks like he slept well. Good sign',
      'Pitch looks lovely, shame twenty-two men are about to ruin it',
      'Half an hour of pretending I know tactics, then 90 minutes of shouting',
    ],
  },
  pick: {
    ours: [
      'Locked {team} this morning and I’m not looking at it again',
      '{team} to win. Heart and head agree for once',
      'I went with {team}. If it goes wrong, I was hacked',
      'Everybody in my league took {rival}, so of course I took {team}',
      'My pick is {team}. My cat picked {rival}. The cat is four points ahead of me',
    ],
  },
  pickDraw: {
    all: [
      'I locked the draw. Yes, I know. Enjoy your exciting football, I want none of it',
      'Draw for me today. Please nobody do anything heroic',
      'Took the draw, so feel free to cancel each other out, {home} and {away}',
    ],
  },
  lineups: {
    ours: [
      '{who} starts! That’s all I wanted from this day',
      'Happy with that eleven. {who} up front, what could go wrong (don’t answer)',
    ],
    all: [
      'Line-ups are out. {who} from the start, interesting',
      'No surprise in the line-ups, except that I got nine of eleven right',
      'Watch {who} today. I have a feeling, and it’s not the pizza',
    ],
  },
  kickOff: {
    ours: [
      'Come oooon {team}! 📣',
      'Here we go. Breathe. BREATHE',
      'Up the {team}! Everybody behind the ball, and then in front of it',
    ],
    all: [
      'And off we go. Good luck to both, mostly to my pick',
      'Kick-off! See you on the other side, friends',
      'We’re live. Nobody talk to me for 45 minutes, except here',
    ],
  },
  goal: {
    ours: [
      '{who}!!! I spilled my tea and I’d spill it again',
      'I have watched {who} since he was a boy. Since August, I mean',
      'That run! That touch! That finish! That’s my {team}!',
      'Somebody hold me. {score}! 🎉',
      'My kid asks why I’m crying. Because of {who}, darling',

      'GOOOOOAL! {who}!!! ⚽⚽⚽',
      '{who}, I take back everything I said before minute {min}',
      'YES {who}! YES! The dog is hiding under the sofa now',
      'What a finish by {who}. I’d frame it',
      'I hugged a stranger. In my own kitchen. Long story',
      '{score}! Put {who} on the stamps',
      'Now my neighbours know the score as well 😂',
      'Get in {team}! That’s how you do it',
      '{who} again and again and again, what a player',
    ],
    theirs: [
      'Same move as always, and we fall for it as always',
      'Turned off the sound. Still hurts',
      '{who}, do you not have a hobby?',
      'Okay who said "easy game"? Step forward please',

      'Nobody marked {who}. NOBODY. I could have marked him from here',
      'Fine. Good goal. I said it. Moving on',
      'Where was our defence, on holiday?',
      'I went to get water. ONE glass of water',
      '{score}. Plenty of time, plenty of time, plenty of t… oh dear',
      'Respect to {who}, but could he not have waited until tomorrow',
      'I’m not angry, I’m just going to stare at the wall for a bit',
    ],
    all: [
      'Four passes and {who} is free. Simple game, hard to defend',
      'I owe my brother a sandwich now. Thanks {who}',
      'Even the linesman smiled a little',
      'One for the highlights, {who}, minute {min}',

      'That was coming, {team} had been knocking for ten minutes',
      'Minute {min}, {who}. Cool as a fridge',
      'Play that again please. And once more. {who} 👏',
      'My stream is behind, I heard the goal from next door first 🙃',
      '{score} now. This match has woken up',
      'Did you see the run before the shot? Beautiful',
      'The keeper had no chance with that one',
    ],
  },
  opener: {
    ours: [
      'First blood! {team} in front, and now please don’t sit back',
      'That one-nil feeling! {who}, dinner is on me',
    ],
    theirs: [
      'Okay. We play better when we’re angry. I hope',
      'Somebody had to score first. Why them',
    ],
    all: [
      'Minute {min}, and {who} breaks the ice. Now it opens up',
      'There it is, the first one. {score}',
    ],
  },
  equaliser: {
    ours: [
      'LEVEL! I never doubted it. I doubted it a lot',
      'Back in it! {who}, you wonderful human',
      '{score}! The comeback is on, tell your friends',
    ],
    theirs: [
      'And just like that my good mood is gone',
      'We had it in our hands. IN OUR HANDS',
      'Wake up please, {min} minutes gone and we hand them a present',
    ],
    all: [
      '{score}, all to play for. My draw people, where are you 👀',
      'Level again. This one has everything',
    ],
  },
  lateGoal: {
    ours: [
      'MINUTE {min}!!! My heart! My poor neighbours! {who}!!!',
      'Late, cheeky and perfect. {who} 😭❤️',
      'I aged ten years and I’d do it again',
    ],
    theirs: [
      'Minute {min}. Football is cruel and I’m going for a walk',
      'No. No no no. Not that late. Not like that',
    ],
    all: [
      'Minute {min}! This is why nobody ever leaves early',
      '{who} with the last word? What drama',
    ],
  },
  rout: {
    ours: [
      '{score} 😎 I’ll be unbearable at work tomorrow',
      'Can we save some of these for next week please',
    ],
    theirs: [
      '{score}. Does anybody know a good series? I have time now',
      'At this point I’m cheering for the whistle',
    ],
    all: [
      '{score}… somebody check on the {rival} fans, be kind today',
      'It’s raining goals. Umbrella for the keeper',
    ],
  },
  penalty: {
    ours: [
      '{who} from the spot, ice in his veins. I couldn’t even look',
      'Watched it through my fingers. IN! 🙌',
    ],
    theirs: [
      'Soft penalty. SOFT. Softer than my pillow',
      'The keeper went left, the ball went straight through my heart',
    ],
    all: [
      'Penalty, {who}, goal. Looked so easy. It never is',
      '{who} did the little stop in the run-up, my heart did the same',
    ],
  },
  ownGoal: {
    ours: [
      'Oh {who}… come here, we still love you',
      'Own goal. Of course. This can only happen to us',
    ],
    theirs: [
      'We’ll take it, thank you {who}, very generous 🎁',
      'Best striker on the pitch today: {who}. He just plays for the others',
    ],
    all: [
      'Own goal by {who}, poor lad. Could happen to anyone, happened to him',
      'That sound was every defender in the world saying ouch',
    ],
  },
  check: {
    ours: [
      'VAR check… no. No! Leave it. It was FINE',
      'If they take this away I’m writing a letter. By hand',
    ],
    theirs: [
      'Check it. Check it again. Take your time, check his shoelaces too',
      'Offside! Offside? Please say offside',
    ],
    all: [
      'VAR time. I make tea faster than they draw that line',
      'Everybody holds their breath. Even my plants',
      'Looks tight. His toe against a defender’s knee',
    ],
  },
  annulled: {
    ours: [
      'Disallowed. By a TOENAIL. He should cut his toenails',
      'I celebrated for ninety seconds. Can I have those back?',
      'Fine, {who} will just score another one',
    ],
    theirs: [
      'NO GOAL! I take back everything I ever said about VAR 😂',
      'Offside is my favourite rule. Always was',
      'I knew it. I didn’t know it. But I knew it',
    ],
    all: [
      'Taken back! Still {score}. My emotions want a refund',
      'So {who} celebrated with the corner flag for nothing. Awkward',
      'Right call, wrong feeling',
    ],
  },
  yellow: {
    ours: [
      'Careful {who}, we need you until the end',
      'Yellow for THAT? He barely breathed on him',
    ],
    theirs: [
      'Yellow for {who}, and that was the cheap version',
      'Took his time, but he found the card in the end',
    ],
    all: [
      '{who} explains with both hands that he did nothing. Both hands did it',
      'That’s a yellow in every language',
      'Yellow, {who}. No complaints, well, only from him',
      '{who} in the book. Tactical foul, the oldest trick',
      'The referee has a pocket, we have proof now',
    ],
  },
  red: {
    ours: [
      'RED?! For {who}? I need to sit down. I’m sitting. I need to lie down',
      'Ten men. Okay. Then we run for eleven',
      'Oh {who}, why, WHY',
    ],
    theirs: ['Off you go {who}, mind the step 👋', 'They’re down to ten. No excuses for us now'],
    all: [
      'Minute {min}, straight red! That changes everything',
      'Red for {who}. Harsh? I’ve watched it three times and changed my mind four times',
      'Ten against eleven. Tactics board in the bin',
    ],
  },
  sub: {
    ours: [
      '{who} on for {other}. About time!',
      'Fresh legs. Show them {who}!',
      'Why {other}?? He was the only one running',
    ],
    theirs: ['Oh no, not {who}. He always scores against us'],
    all: [
      '{who} has been warming up since Tuesday',
      'Good change, {other} was running on memories',
      'Three fresh players and one confused defence',
      '{other} off, {who} on. I’d have done it ten minutes ago, but nobody ever calls me',
      '{who} comes on. My fantasy bench is laughing at me',
    ],
  },
  save: {
    ours: [
      'Next time lower, {who}! Keepers hate low',
      'So close! How did the keeper reach that?',
      '{who} deserved that one. Keep shooting!',
    ],
    theirs: [
      'WHAT A SAVE. Our keeper gets the biggest slice of cake today 🧤',
      'My heart stopped when {who} pulled the trigger. Thank you keeper',
    ],
    all: [
      'Full stretch, fingertips, wow',
      'He read that like a children’s book',
      'Super save! {who} was already celebrating',
      'That keeper has three hands',
      'Save of the day, write it down',
    ],
  },
  miss: {
    ours: [
      '{who}! My grandmother scores that! With her handbag!',
      'How?? The goal is RIGHT THERE {who}',
      'It’s fine. It’s fine. Next one goes in',
    ],
    theirs: [
      'I’ve never loved a bad shot so much',
      'Thank you {who}, lovely, just keep doing that',
      'Phew. The ball is still rising, I think it left the country',
    ],
    all: [
      '{who} will see that one again tonight with his eyes closed',
      'The idea was good. The foot had another idea',
      '{who} nearly hit the scoreboard. Unlucky, scoreboard',
      'Row Z needs a goalkeeper too',
      'Good move, terrible ending. Like most series',
    ],
  },
  post: {
    ours: ['THE POST! Who put that post there!', 'A centimetre. ONE. Centimetre.'],
    theirs: ['Man of the match: our goalpost 🥇', 'I kissed the TV. The post side'],
    all: [
      'Off the woodwork! {who} can’t believe it, me neither',
      'You could hear that one in the next town',
    ],
  },
  corner: {
    ours: ['Corner! Everybody up! Tall people only!'],
    theirs: ['Defend this. Please just defend ONE corner'],
    all: [
      'Another corner, another hug in the box',
      'Corner for {team}. Statistically nothing happens now. Emotionally everything',
    ],
  },
  leading: {
    ours: [
      'Five more passes like that and I’ll cry',
      '{team} fans, are we allowed to enjoy this? Asking nervously',
      'Somebody wake me at the final whistle',
      'Every clearance gets a round of applause in my kitchen',

      'Every time they cross the halfway line I hold the cushion tighter',
      'Take it to the corner flag. Yes, already. Yes, I know it’s minute {min}',
      '{team} are giving lessons today, bring a notebook',
      'Nobody say the word comfortable. NOBODY',
      'It’s {score} and I have cleaned the kitchen twice',

      '{score} and we play like there’s a prize for passing sideways',
      'Lovely feeling, this {score}. I don’t trust it at all',
      'Can we call it a day at minute {min}? No? Just asking',
      '{team} look so comfortable that I’m getting nervous',
      'Kill the game now. One more and I can eat something',
      'Our midfield is singing today 🎶',
      'Keep the ball. KEEP it. It’s round and it’s ours',
      '{shots} shots already. Yes, I’m counting, it calms me',
      'My dad called just to say "see?". He had said we would lose',
      'I’ll say it quietly: we look good. Nobody heard that',
      'Don’t sit back. We always sit back. Why do we always sit back',
    ],
  },
  trailing: {
    ours: [
      'They defend with eleven and a bus driver',
      'Okay {team}, you can start playing now',
      'I’ll allow myself to dream until minute 85. After that I’ll dream louder',
      'One goal changes everything. My horoscope says so too',

      'We start playing when it hurts. It hurts now. Any minute now',
      'A deflection. A rebound. A pigeon. I’ll take anything',
      'Heads up {team}! I’ve lost worse than this on my phone',
      'The plan must be to make them feel safe. It’s working',
      'Bring on somebody with legs, please',

      'Minute {min}, {score}. I’ve seen bigger miracles. Once. In a film',
      'Come on {team}, it’s one good attack away',
      'We have {shots} shots and the score says {score}. Mathematics is not a fan of ours',
      'Shoot! SHOOT! …why did he pass',
      'I’ve switched seats. I’m the problem, I know it',
      'I still believe. Somebody has to, it’s my turn',
      'New plan: give it to the fast one',
      'At least my tea is warm',
      'Their keeper’s done nothing all day. Give the man some work!',
      'If we turn this around I’ll clean the whole flat. Promise',
    ],
  },
  level: {
    ours: [
      'We push, they push, my popcorn falls',
      'Same score, different pulse',
      'Come on {team}, the draw is not a place to live',

      'Wide! Play it wide! There’s a whole field out there!',
      'They’re tired, look at their hands on their knees',
      'I don’t want one point. I want all of them',
      'Next corner goes in. I’ve said that nine times, law of averages',
      '{team} fans, louder please, I want to hear it over my fridge',

      'We’re the better side. I have no proof, but I have a feeling',
      '{score} after {min} minutes. A bit more courage please {team}',
      'We pass it so nicely. And then we pass it again. And again',
      'One chance. That’s all we need. ONE',
      'They’re scared of our corners, I can tell',
      'My watch says {min} minutes, my nerves say three hours',
      'My brother supports {rival}. We share one sofa. Pray for the sofa',
      'I like how we press today. My legs hurt from watching',
      '{shots} shots for us. One of these days one of them goes in',
    ],
  },
  watching: {
    all: [
      'Still thinking about what I’d say if I were the referee. Mostly sorry',
      'The physio runs faster than half of midfield',
      'I give this match four crisps out of five',
      'Tactical question: why is the tall one taking the corners?',
      'Third coffee. The match and I are both shaking',
      'The camera found a man asleep in row 12. Respect',
      'I’ve changed my favourite player four times today',
      'Love a good slide tackle. Hate washing that kit',
      '{home} in second gear, {away} looking for the clutch',
      'What a pass! To nobody! But what a pass!',
      'This is the part where my dad explains the old days',

      'My grandma just asked which ones are ours. Neither, Gran. Gran now supports {away}',
      'The left winger has run more today than I have this year',
      'I respect a keeper who wears his socks that high',
      'Both coaches wave their arms. Neither team looks',
      'Rain, mud, long balls, a dream',
      'Popcorn is gone. Minute {min}. Planning was poor',
      'The referee lets them play. I like that',
      'Confession: I only understand offside on Sundays',
      '{home} pass, {away} chase, I eat',
      'Nice of both teams to play on my day off',
      'Who designed those away shirts, and are they okay?',
      'If one more pass goes backwards I’m putting my boots on',
      'A pigeon is on the pitch. Best positioned player so far 🐦',
      'Somewhere in minute {min} I became an expert',

      'Minute {min}, {score}, and I have not looked at my food once',
      'The full-back on the left deserves a medal and a drink',
      'Whoever is playing the drum in the stadium: marry me',
      'Midfield battle of the week. My sister says it looks like a queue',
      'Is it me or is the assistant with the flag really enjoying himself',
      'This is better than what I had planned, which was laundry',
      'Somebody scores in the next five minutes. Screenshot this',
      'The number 10 of {home} plays with his head up. Joy to watch',
      'The {away} keeper has been talking for {min} minutes without a break',
      'That ball boy has better ball control than me',
      'Good tempo. Good tackles. Good chat. What a day',
      'My phone battery: 12 percent. My interest: 100',
      'Somewhere a coach is drawing arrows on a board and nobody looks',
      'Who else is watching at work? Blink twice',
      'That throw-in was three metres wrong, but who’s counting. Me. I am',
      'I came for ten minutes. That was at minute 1. It’s minute {min}',
      'If you like defending, today is your birthday',
      'This room is more fun than the TV commentary, honestly',
      'One of those matches you tell your kids about. Or forget by Tuesday',
    ],
  },
  neutral: {
    all: [
      'Neutral here, enjoying the chaos',
      'I don’t support anybody and I’m still sweating',
      'Neither is my team, so every goal is a good goal',
      'Being neutral is wonderful. You should all try it for a week',
    ],
  },
  closing: {
    ours: [
      'My legs hurt. I’m on a sofa',
      'Clear it! Anywhere! The car park is fine!',
      'If this ends well I’ll call my mum. If not, she will call me',
      'Every throw-in takes a year off my life',
      'Last push {team}, empty the tank',

      'Minute {min}. I’m standing. Why am I standing',
      'Somebody tell the referee that my clock is faster than his',
      'I can’t watch. Tell me when it’s over. No, tell me everything',
      'Everybody forward! Even the physio!',
    ],
    all: [
      '{score} with the clock at {min}. I’ve seen this film, it never ends calmly',
      'The fourth official is looking for his board. Tension',
      'Substitutes are standing, coaches are standing, my dog is standing',
      'Whoever leaves the room now misses a goal. That’s the law',
      'My neighbour has just turned his TV up. He is ahead of my stream. I hate this',

      '{min} minutes, {score}. Nobody blink',
      'Last minutes! This is what we pay for. Well, it’s free',
      'Tired legs, open spaces, here comes the drama',
      'How many minutes of added time? I say four and a glass of water',
    ],
  },
  pickHolds: {
    all: [
      '{score}. Somebody freeze the picture, my pick is beautiful right now',
      'I have never been so interested in nothing happening',

      'If it stays {score} my pick is home and dry. Nobody move, please',
      'Minute {min} and my pick is alive. I’m not jinxing it. I just did, sorry',
    ],
  },
  halfTime: {
    ours: [
      'Good half from {team}. I’d change nothing and touch nothing',
      'Ahead at the break. I’m going to enjoy these fifteen minutes very much',
      '{score} at half-time. Please freeze time here',
    ],
    theirs: [
      'Half-time. I need a biscuit and a better second half',
      '{score} at the break. I know what I’d say in that dressing room, with plates flying',
      'Fifteen minutes to forget the first forty-five',
    ],
    all: [
      '{score}. If you missed the first half: it was loud',
      'Walking around the flat to get my steps in before it starts again',

      'Half-time, {score}. Kitchen race starts now 🏃',
      'Fair result so far? I say yes, my neighbour says a word I can’t write',
      'Fifteen minutes to argue about one throw-in. Let’s go',
      'Player of the half? I say {who}',
      'Time to refill everything: glass, plate, hope',
      'Who’s changing their prediction in their head right now? Too late, locked 🔒',
      'The pundits have found an arrow button. We’re doomed',
    ],
  },
  secondHalf: {
    ours: ['Second half, new scarf position. Come on {team}!'],
    all: [
      'And we’re back. Did everybody bring snacks?',
      'Second half! {score}, forty-five minutes, no other plans',
      'Same eleven? Same seats? Good',
    ],
  },
  won: {
    ours: [
      'WE WON! {score}! I’m calling everybody I know 📞',
      'Three points, no voice, happy. Bye for now, you lovely people',
      '{team}!!! That one goes straight to the heart',
      '{score} and it feels like a cup final. I know it wasn’t. Let me have this',
      'I could watch the whole thing again. I WILL watch it again',
    ],
    theirs: [
      'Congratulations {team} people. Enjoy it. We meet again, and I have a long memory 😄',
      'We lost {score} and I still love this club. There’s no cure',
      'Not our day. The chat was good at least',
      'Well played {team}. Now excuse me, I have a wall to stare at',
    ],
    all: [
      'Full time, {score}. Deserved, I’d say',
      'What a match. Thank you both, and thank you {who}',
      '{score}, that’s it. Now I have to do what I told everybody I was doing',
      '{team} take it. Heads up, {rival}, that was a good fight',
    ],
  },
  drew: {
    ours: [
      'A point is a point is a point. Is it though',
      '{score}. I’ll take it, with a long face',
    ],
    all: [
      '{score}, everybody a little bit happy, everybody a little bit cross. Perfect draw',
      'Shared points, shared snacks, good mood all round',
      'Full time, {score}. My draw friends are dancing on tables now 💃',
    ],
  },
  rightPick: {
    all: [
      'Called it! 😎 Points please, thank you',
      'My pick was right, write it down, it doesn’t happen often',
      'Told you. I TOLD you. I have it locked and in writing',
    ],
  },
  wrongPick: {
    all: [
      'There goes my pick. It had a good life',
      'Wrong again. I should just pick the opposite of what I think',
      'My streak is over. Flowers to the usual address 💐',
    ],
  },
  after: {
    all: [
      'Best moment: when everybody typed GOAL at the same time',
      'Thanks for the company, my flat is quieter than this room',

      'Still here, still talking about that second half',
      '{who} for player of the match, no discussion. Okay, a short one',
      'Highlights are coming soon, I want to see that one again in slow motion',
      'Who do you have next? I need to win some points back',
      'Good room today. Same time next match?',
      'I laughed more than I shouted. Rare',
      'My throat: closed. My heart: open. See you soon ❤️',
      'Now the long wait until the next one. How many hours? Too many',
      'Nobody shouted at the referee for ten whole minutes. Proud of this room',
      'Off to read what the papers make of it. They will get it wrong',
      'Dishes now. Football doesn’t wash dishes',
    ],
  },
  silence: {
    all: [
      'Does anybody know the score? The app shows nothing yet',
      'No news from the ground. Maybe they forgot the ball',
      'Refreshing every ten seconds. Still nothing',
      'Somebody must be there! What’s going on in {home} v {away}?',
      'My cousin lives near the stadium and hears singing. That’s all we know',
      'The feed is asleep. Good for the feed',
      'I’ll imagine a 3-3 until somebody tells me otherwise',
    ],
  },
  reply: {
    all: [
      '@{friend} haha exactly',
      '@{friend} you said that last week too 😄',
      '@{friend} I was just typing that!',
      '@{friend} please never stop',
      '@{friend} bold. I like it',
      '@{friend} I disagree, but beautifully put',
      '@{friend} same here, same here',
      '@{friend} somebody give this person a microphone',
      '@{friend} no chance. But I admire you',
      '@{friend} 😂😂😂',
      '@{friend} my whole family is reading this now, say hello',
      '@{friend} careful, the football gods can read',
    ],
  },
};
