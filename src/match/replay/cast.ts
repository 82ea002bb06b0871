import type { Lineups } from '../../domain/clubs/lineups';
import type { Side } from '../../domain/match/match';
import { layoutLineup, type PlacedPlayer } from '../lineupBadges/layoutLineup';
import type { ActorIdentity } from './scene';

interface ReplayCast {
  keeper: ActorIdentity | null;
  defs: ActorIdentity[];
  mate: ActorIdentity | null;
}

const KEEPER = /^G/i;
const DEFENDER = /^(D|C[BD]|LB|RB|WB|SW)/i;
const FORWARD = /^(F|CF|ST|LF|RF|LW|RW|AM)/i;

const plays = (code: RegExp) => (player: PlacedPlayer) => code.test(player.pos ?? '');
const offCentre = (player: PlacedPlayer) => Math.abs(player.x - 50);

/** Who else is in the picture of a goal: the beaten keeper, two defenders and a team-mate of the scorer. */
export const pickReplayCast = (
  lineups: Lineups | null | undefined,
  scoring: Side,
  defending: Side,
  excluded: readonly (string | null | undefined)[],
): ReplayCast => {
  const playing = (player: PlacedPlayer, side: Side): ActorIdentity => ({
    name: player.name,
    img: player.img || null,
    side,
  });
  const defence = layoutLineup(lineups?.[defending]);
  const keeper = defence.find(plays(KEEPER));
  const defs = defence.filter(plays(DEFENDER)).sort((a, b) => offCentre(a) - offCentre(b));

  const named = excluded.map(name => name?.toLowerCase());
  const mates = layoutLineup(lineups?.[scoring]).filter(
    player => !plays(KEEPER)(player) && !named.includes(player.name.toLowerCase()),
  );
  const mate = mates.find(plays(FORWARD)) ?? mates.at(-1);
  return {
    keeper: keeper ? playing(keeper, defending) : null,
    defs: defs.slice(0, 2).map(player => playing(player, defending)),
    mate: mate ? playing(mate, scoring) : null,
  };
};
