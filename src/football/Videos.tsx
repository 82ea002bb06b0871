import { useState } from 'preact/hooks';
import { Notice } from '../core/ui/Notice';
import { OutsideLink } from '../core/ui/OutsideLink';
import type { MatchVideo } from '../providers/matchVideos';
import type { RecapRow } from '../providers/recap';
import { VideoModal } from './VideoModal';
import styles from './Videos.module.css';
import { LangPick } from './video/LangPick';
import { MatchRecapList } from './video/MatchRecapList';
import { type ListedVideo, VideoCard } from './video/VideoCard';
import { filterByLang, useVideoLang } from './video/videoLang';

export { VideoCard };

interface Props {
  videos: readonly ListedVideo[];
  /** The club's own channel. */
  youtube?: string | null;
  /** Whose videos they are. */
  name: string;
  recaps?: readonly RecapRow[];
}

/** The videos of a club or a player. */
export function Videos({ videos, youtube, name, recaps = [] }: Props) {
  const [lang, chooseLang] = useVideoLang();
  const [playing, setPlaying] = useState<MatchVideo | null>(null);
  if (!videos.length) {
    return (
      <Notice icon="🎬" text="No videos yet. They appear after the next video update.">
        {youtube && (
          <OutsideLink class="btn" href={youtube}>
            {`Open ${name} on YouTube`}
          </OutsideLink>
        )}
      </Notice>
    );
  }
  const shown = filterByLang(videos, lang);
  return (
    <div class={styles.tab}>
      <LangPick vids={videos} lang={lang} onChange={chooseLang} />
      <MatchRecapList recaps={recaps} lang={lang} onPlay={setPlaying} />
      {shown.length > 0 ? (
        <div class={styles.grid}>
          {shown.map(video => (
            <VideoCard key={video.id} v={video} />
          ))}
        </div>
      ) : (
        <Notice icon="🎬" title="Nothing for this choice">
          <button type="button" class="btn" onClick={() => chooseLang('')}>
            Show everything
          </button>
        </Notice>
      )}
      <VideoModal video={playing} onClose={() => setPlaying(null)} />
    </div>
  );
}
