import type { MatchVideo } from '../../providers/matchVideos';
import { sourceText } from './videoLang';

interface Props {
  video: MatchVideo;
  onPlay(video: MatchVideo): void;
}

/** One of several videos of a match, by its channel and language. */
export function VideoChip({ video, onPlay }: Props) {
  const mark = video.emb === false ? '↗' : '▶';
  const text = `${mark} ${video.kind === 'goal' ? '⚽ ' : ''}${sourceText(video)}`;
  return (
    <button
      type="button"
      class="chip-btn"
      aria-label={`Play ${video.title}: ${text}`}
      onClick={() => onPlay(video)}
    >
      {text}
    </button>
  );
}
