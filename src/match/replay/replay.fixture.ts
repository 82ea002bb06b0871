/*
 * Test data for replays: two full lineups and ready-made items whose names match players in them,
 * so that lookups by name and side succeed.
 */
import type { LineupSide, Lineups } from '../../domain/clubs/lineups';
import type { ReplayItem } from './storyboard';

/**
 * Paired by index with the role names below, so both lists need the same length and order; the
 * tenth, 'CF-L', is "Nine".
 */
const CODES = ['G', 'LB', 'CD-L', 'CD-R', 'RB', 'LM', 'CM-L', 'CM-R', 'RM', 'CF-L', 'CF-R'];
const ROLES =
  'Keeper,Left Back,Stopper,Sweeper,Right Back,Left Wing,Half,Engine,Right Wing,Nine,Ten';

/** Eleven players in a 4-4-2, named by what they do: "Home Nine". */
const eleven = (team: string): LineupSide => ({
  formation: '4-4-2',
  starters: ROLES.split(',').map((role, place) => ({
    name: `${team} ${role}`,
    pos: CODES[place]!,
    fp: place + 1,
    img: `https://pictures.test/${team}-${place}.png`,
  })),
  subs: [{ name: `${team} Bench`, pos: 'F' }],
});

export const LINEUPS: Lineups = { home: eleven('Home'), away: eleven('Away') };

export const goalItem = (over: Partial<ReplayItem> = {}): ReplayItem => ({
  kind: 'goal',
  icon: '⚽',
  title: 'GOAL!',
  min: 51,
  minText: "51'",
  side: 'home',
  scoringSide: 'home',
  who: 'Home Nine',
  ...over,
});

/**
 * The side stays home, the scorer's own, while the goal counts for away.
 */
export const ownGoal = goalItem({ kind: 'og', scoringSide: 'away', who: 'Home Stopper' });
export const penalty = goalItem({
  kind: 'pen',
  side: 'away',
  scoringSide: 'away',
  who: 'Away Ten',
});
/**
 * Booked from the bench, so the player is in the lineup but not among the starters.
 */
export const yellow: ReplayItem = {
  kind: 'yellow',
  icon: '🟨',
  title: 'Yellow card',
  min: 45,
  minText: "45+2'",
  side: 'away',
  who: 'Away Bench',
};
