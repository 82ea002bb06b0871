import type { MatchVideo } from '../../providers/matchVideos';

/** What can take the place of a video that does not play: the whole match, from the video site. */
export const alternativesTo = (
  playing: MatchVideo | null,
  videos: readonly MatchVideo[],
): MatchVideo[] =>
  videos.filter(
    ({ key, kind, src }) => key !== playing?.key && kind !== 'goal' && src.kind === 'youtube',
  );
