/** The table's waits, in milliseconds. */
export const T = {
  /** A person's answer within this time continues a talk with a bot. */
  thread: 20_000,
  /** A player whose connection is gone for longer counts as gone. */
  grace: 60_000,
  dropVote: 25_000,
  nextRound: 26_000,
  gameEnd: 20_000,
  gigaVote: 30_000,
  deal: 2_400,
  emote: 2_000,
  /** Before a tile is drawn, or a turn passed, for a person who cannot play. */
  auto: 1_100,
  botChat: 6_500,
  banterChat: 6_500,
  savageChat: 5_500,
  /** A person who thinks for longer may hear about it. */
  slow: 12_000,
  /** How long a bot that may hand over the opening waits for its human partner. */
  offer: 8_000,
} as const;

/** How much a table's pace stretches the bots' thinking. */
export const PACE = { fast: 1, normal: 1.4, slow: 2 } as const;

export type Pace = keyof typeof PACE;
