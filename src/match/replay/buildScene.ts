import type { Lineups } from '../../domain/clubs/lineups';
import { buildCardScene } from './cardScene';
import { buildGoalScene } from './goalScene';
import { type ReplayKits, replayKits } from './kits';
import type { ReplayScene } from './scene';
import type { ReplayItem, ReplayStoryboard } from './storyboard';

/** The scene that a storyboard tells; null when there is nothing to show. */
export const buildReplayScene = (
  item: ReplayItem | null | undefined,
  story: ReplayStoryboard | null | undefined,
  lineups: Lineups | null | undefined,
  kits: ReplayKits = replayKits(),
): ReplayScene | null => {
  if (!item || !story?.frames?.length) return null;
  if (item.kind === 'yellow' || item.kind === 'red') return buildCardScene(item, story, kits);
  return story.goalSide ? buildGoalScene(item, story, lineups, kits) : null;
};
