/*
 * Turns a storyboard into a complete replay scene with timed actors, ball, events and captions.
 * Own goals go to their own builder. For goals and penalties an attack plan is made first, and
 * runs, supporting players, ball and events all take their times from it, so they stay in step.
 * The assembled scene passes through the spreading step last, when every actor is in it.
 */
import type { Lineups } from '../../domain/clubs/lineups';
import type { Side } from '../../domain/match/match';
import { otherSide } from '../../domain/match/match';
import { planAttack } from './attackPlans';
import { pickReplayCast } from './cast';
import { type ReplayKits, replayKits } from './kits';
import { buildOwnGoalScene } from './ownGoalScene';
import {
  type ActorIdentity,
  type ActorRole,
  castActor,
  type Facing,
  type PlannedKey,
  type ReplayActor,
  type ReplayScene,
  replayActor,
} from './scene';
import { attackSign, goalLineOf, netX } from './spots';
import { spreadReplayActors } from './spread';
import type { ReplayItem, ReplayStoryboard } from './storyboard';
import { defenderKeys, keeperKeys, mateKeys } from './supportKeys';

const NO_NAME_KEEPER = 'Goalkeeper';
/** Beside the colour of the side that scored. */
const CONFETTI = ['#fff', '#ffd54a'];

/** A goal or a penalty: who scores, who passed, and everybody around them. */
const buildAttackScene = (
  item: ReplayItem,
  story: ReplayStoryboard,
  side: Side,
  cast: { keeper: ActorIdentity; defs: ActorIdentity[]; mate: ActorIdentity | null },
  kits: ReplayKits,
): ReplayScene => {
  const ahead = attackSign(side);
  const back = -ahead as Facing;
  const pen = item.kind === 'pen';
  // Read from the last frame, or 46 if that frame has no ball. The net point, the keeper's keys
  // and the confetti all use this one value, so they agree on where the ball goes in.
  const shotY = story.frames.at(-1)!.ball?.y ?? 46;
  const inNet = { x: netX(otherSide(side)), y: shotY };
  const plan = planAttack(story, side, inNet, pen);

  // Writes the starting direction onto the first key too, over any that the plan gave. The list
  // needs at least one key: an empty one would yield a key with a face but no time or place.
  const enter = (
    id: string,
    role: ActorRole,
    who: ActorIdentity,
    [first, ...rest]: PlannedKey[],
    face: Facing,
  ): ReplayActor =>
    castActor(replayActor(id, role, who, [{ ...first!, face }, ...rest], face), role, kits);

  // A run's id doubles as the role to look up in the first frame; without a match only the picture
  // is lost. Every run but the scorer's takes the assist's name.
  const attackers = plan.runs.map(({ id, keys }) => {
    const player = story.frames[0]!.players.find(({ role }) => role === id);
    const name = (id === 'scorer' ? item.who : story.assist) ?? null;
    return enter(id, id, { name, img: player?.img ?? null, side }, keys, ahead);
  });
  const defence = cast.defs.map((who, place) =>
    enter(`def${place}`, 'def', who, defenderKeys(plan, ahead, place), back),
  );
  const mate = cast.mate && enter('mate', 'mate', cast.mate, mateKeys(plan, ahead), ahead);

  return spreadReplayActors({
    kind: 'goal',
    own: false,
    pen,
    duration: plan.duration,
    attack: side,
    actors: [
      ...attackers,
      enter('keeper', 'keeper', cast.keeper, keeperKeys(plan, side, shotY), back),
      ...defence,
      ...(mate ? [mate] : []),
    ],
    ball: plan.ball,
    passes: plan.passes,
    events: [
      ...plan.passes.map(pass => ({ t: pass.t0, type: 'pass' as const })),
      { t: plan.shot, type: 'shot' },
      { t: plan.net, type: 'net', ...inNet },
      {
        t: plan.net,
        type: 'confetti',
        x: goalLineOf(otherSide(side)) - ahead * 6,
        y: shotY,
        colors: [kits[side].shirt || '#fff', ...CONFETTI],
      },
    ],
    captions: plan.captions,
    goal: { ...inNet, side },
    net: plan.net,
    shotY,
  });
};

export const buildGoalScene = (
  item: ReplayItem,
  story: ReplayStoryboard,
  lineups: Lineups | null | undefined,
  kits: ReplayKits = replayKits(),
): ReplayScene => {
  // With no goal side on record, home counts as having scored. An own goal uses only the keeper
  // from this cast.
  const side = story.goalSide ?? 'home';
  const beaten = otherSide(side);
  const cast = pickReplayCast(lineups, side, beaten, [item.who, story.assist]);
  const keeper = cast.keeper ?? { name: NO_NAME_KEEPER, img: null, side: beaten };
  return item.kind === 'og'
    ? buildOwnGoalScene(item, story, keeper, kits)
    : buildAttackScene(item, story, side, { ...cast, keeper }, kits);
};
