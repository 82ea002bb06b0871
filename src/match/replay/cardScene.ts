import { clamp } from '../../domain/base/clamp';
import { type ReplayKits, replayKits } from './kits';
import { castActor, type Facing, type ReplayScene, replayActor } from './scene';
import { attackSign } from './spots';
import type { ReplayItem, ReplayStoryboard } from './storyboard';

const CARD_COLORS = { yellow: '#ffd600', red: '#e53935' };
const REFEREE_KIT = { shirt: '#15171c', shorts: '#15171c', sock: '#15171c' };
const SHOWN_MS = 700;

/** The referee runs in, stops beside the player and shows the card. */
export const buildCardScene = (
  item: ReplayItem,
  { frames }: ReplayStoryboard,
  kits: ReplayKits = replayKits(),
): ReplayScene => {
  const side = item.side ?? 'home';
  const ahead = attackSign(side);
  const back = -ahead as Facing;
  const { caption, players } = frames[0]!;
  const { x, y, img = null } = players[0] ?? { x: 50, y: 50 };

  const stop = { x: clamp(x + ahead * 8, 6, 94), y: y > 50 ? y - 13 : y + 13 };
  const start = { x: clamp(stop.x + ahead * 12, 4, 96), y: stop.y };

  const player = replayActor(
    'player',
    'card',
    { name: item.who ?? null, img, side },
    [
      { t: 0, x, y, pose: 'idle', face: back },
      { t: 1300, x, y, pose: 'sad', face: back },
    ],
    back,
  );
  const referee = replayActor(
    'ref',
    'ref',
    { name: 'Referee', side: 'ref' },
    [
      { t: 0, ...start, face: back },
      { t: 500, ...stop, face: back },
      { t: 600, ...stop, pose: 'ref', face: back },
    ],
    back,
  );
  return {
    kind: 'card',
    own: false,
    duration: 2600,
    attack: null,
    actors: [
      castActor(player, 'card', kits),
      castActor(referee, 'ref', kits, { kit: REFEREE_KIT }),
    ],
    ball: null,
    passes: [],
    events: [
      {
        t: SHOWN_MS,
        type: 'card',
        color: item.kind === 'red' ? CARD_COLORS.red : CARD_COLORS.yellow,
        at: stop,
      },
      { t: SHOWN_MS, type: 'whistle' },
    ],
    captions: [{ t: 0, text: caption }],
    goal: null,
    net: null,
  };
};
