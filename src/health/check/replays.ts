/** Everything that redraws a goal, in one module: the checks load it on demand. */
export { buildReplayScene } from '../../match/replay/buildScene';
export { replayKits } from '../../match/replay/kits';
export { sampleReplayScene } from '../../match/replay/sample';
export { minActorGap } from '../../match/replay/spread';
export { buildReplayFrames, replayBallSpot } from '../../match/replay/storyboard';
