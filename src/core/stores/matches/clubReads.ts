/** Everything about clubs, their players and their tables, loaded as one file. */
export { createTableReads } from './tableReads';
export { createTeamArtReads } from './teamArtReads';
export { createTeamReads } from './teamReads';
