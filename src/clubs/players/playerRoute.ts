type Id = number | string;

/** Where a player has his page: through his club. */
export const playerRoute = (clubId: Id, playerId: Id): string =>
  `players/${encodeURIComponent(clubId)}/${encodeURIComponent(playerId)}`;
