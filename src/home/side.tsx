/** What stands below the next match, fetched as one. */
export { MatchRoomsCard } from '../match/MatchRoomsCard';
export { MyClubs } from './MyClubs';
export { StatTiles } from './StatTiles';
