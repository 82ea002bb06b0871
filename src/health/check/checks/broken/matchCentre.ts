import * as badgeCounts from '../../../../match/lineupBadges/lineupBadgeCounts';
import * as sample from '../../../../match/replay/sample';
import * as spread from '../../../../match/replay/spread';
import * as storyboard from '../../../../match/replay/storyboard';
import * as chatErrors from '../../../../match/room/chat/classifyChatSendError';
import * as tabs from '../../../../match/room/roomTabs';
import { broken } from '../../broken';

const { classifyChatSendError } = chatErrors;
const { lineupBadgeCounts } = badgeCounts;
const { sampleReplayScene } = sample;
const { buildReplayFrames } = storyboard;

export default [
  broken('chatWhy', 'every refusal is a lost line', chatErrors, 'classifyChatSendError', failure =>
    classifyChatSendError({ ...failure, code: '', online: false }),
  ),
  broken('chatWhy', 'people read the code', chatErrors, 'classifyChatSendError', failure => ({
    ...classifyChatSendError(failure),
    text: `Your message was not saved: ${failure.code || 'PERMISSION_DENIED'}`,
  })),
  broken(
    'lineupBadges',
    'an own goal counts for a name of the other side',
    badgeCounts,
    'lineupBadgeCounts',
    (lineups, marks) =>
      lineupBadgeCounts(
        lineups,
        marks?.map(mark => ({ ...mark, side: mark.kind === 'og' ? 'home' : mark.side })),
      ),
  ),
  broken(
    'replayScene',
    'the ball stops at the keeper',
    sample,
    'sampleReplayScene',
    (scene, time) => sampleReplayScene(scene, Math.min(time, 900)),
  ),
  broken('replayScene', 'the pass is forgotten', storyboard, 'buildReplayFrames', (item, lineups) =>
    buildReplayFrames(item, lineups),
  ),
  broken('replayScene', 'figures stand on each other', spread, 'minActorGap', () => 0.2),
  broken('replayBall', 'the ball is drawn behind the line', storyboard, 'replayBallSpot', frame =>
    frame?.ball ? { ...frame.ball, atFeet: false } : null,
  ),
  broken('finishedRoomTabs', 'empty tabs stay', tabs, 'roomTabs', () => [
    'live',
    'chat',
    'lineups',
    'stats',
  ]),
];
