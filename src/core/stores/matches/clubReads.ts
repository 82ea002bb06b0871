/** What is known of clubs, their players and their tables, fetched as one. */
export { createTableReads } from './tableReads';
export { createTeamArtReads } from './teamArtReads';
export { createTeamReads } from './teamReads';
