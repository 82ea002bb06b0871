import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
    Ha!
    Well, well.
    Ahem.
    Psst.
    Dear me.
    Small point.
  `,

  // closes a line
  suffix_f: `
    Just saying.
    Off the record.
    Such is life.
    Dominoes, eh?
    Anyway.
    There we are.
  `,

  // opens a line
  prefix_s: `
    No offence.
    Oh dear.
    Hang on.
    Oh, come on.
    Excuse me.
    Honestly.
  `,

  // closes a line
  suffix_s: `
    Cheers.
    What a night.
    There, I said it.
    Moving on.
    Next question.
    So there.
  `,

  // opens a line
  prefix_x: `
    With respect.
    Good grief.
    Right, then.
    Deep breath.
    Unbelievable.
    Oh, brother.
  `,

  // closes a line
  suffix_x: `
    You're welcome.
    Amazing.
    Happy days.
    Who's next?
    With love.
    Carry on.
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
