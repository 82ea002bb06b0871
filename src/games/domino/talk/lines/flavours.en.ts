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
    Oi, geese.
    Hang on.
    Oh, come on.
    Excuse me.
    Honestly.
  `,

  // closes a line
  suffix_s: `
    Cheers.
    Hell of a night.
    There, I said it.
    Geese, all of us.
    Next question.
    So there.
  `,

  // opens a line
  prefix_x: `
    With respect.
    Dear idiots.
    Hell's teeth.
    Deep breath.
    Unbelievable.
    Oi, muppets.
  `,

  // closes a line
  suffix_x: `
    You're welcome.
    I'm not crying.
    Happy days.
    We're all idiots.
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
