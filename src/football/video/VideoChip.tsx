import type { MatchVideo } from '../../providers/matchVideos';
import { sourceText } from './videoLang';

interface Props {
  video: MatchVideo;
  onPlay(video: MatchVideo): void;
}

/** One of several videos of a match, by its channel and language. */
export function VideoChip({ video, onPlay }: Props) {
  const mark = video.emb === false ? '↗' : '▶';
  return (
    <button
      type="button"
      class="chip-btn"
      aria-label={`Play ${video.title}`}
      onClick={() => onPlay(video)}
    >
      {`${mark} ${video.kind === 'goal' ? '⚽ ' : ''}${sourceText(video)}`}
    </button>
  );
}
