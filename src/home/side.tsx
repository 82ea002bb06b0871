/** What stands below the next match, fetched as one. */
export { MyClubs } from './MyClubs';
export { StatTiles } from './StatTiles';
