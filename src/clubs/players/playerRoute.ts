type Id = number | string;

/** A player's page has its address below the club's. */
export const playerRoute = (clubId: Id, playerId: Id): string =>
  `players/${encodeURIComponent(clubId)}/${encodeURIComponent(playerId)}`;
