import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
    Ha!
    Well, well.
    Oh dear.
    Now then.
    Dear me.
    Right.
  `,

  // closes a line
  suffix_f: `
    Just saying.
    What a game.
    Such is life.
    Dominoes, eh?
    Anyway.
    There we are.
  `,

  // opens a line
  prefix_s: `
    Well, damn.
    Hell's bells.
    Good grief.
    Oh, crap.
    Damn it all.
    Honestly.
  `,

  // closes a line
  suffix_s: `
    Damn tiles.
    Hell of a night.
    There, I said it.
    Geese, all of us.
    What a damn game.
    So there.
  `,

  // opens a line
  prefix_x: `
    Well, shit.
    Bloody tiles.
    Hell's teeth.
    Damn and crap.
    Unbelievable.
    Listen, you.
  `,

  // closes a line
  suffix_x: `
    No bullshit.
    What a shitshow.
    Bloody dominoes.
    Idiots, we are.
    Crap game, this.
    I bloody love it.
  `,

  // {v}: what savage lines call people
  vocatives: `
    genius
    muppet
    idiot
    maestro
    numpty
    clown
    turnip
    champ
    donkey
    nitwit
  `,
};
