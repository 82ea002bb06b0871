import { useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { OutsideLink } from '../../core/ui/OutsideLink';
import { DAY_MS } from '../../domain/base/time';
import { videoSite } from '../../providers/videoSite';
import { useStage } from './stage';
import styles from './VideoCard.module.css';
import { PlayMark, VideoThumb } from './VideoThumb';

/** A video of a club's or another channel, as their pages list it. */
export interface ListedVideo {
  id: string;
  title: string;
  ts?: number | null;
  thumb?: string | null;
  /** Its page on the video site. */
  url: string;
  lang?: string | null;
}

const relativeDay = (ts: number | null | undefined, now: number): string => {
  if (!ts) return '';
  const days = Math.max(0, Math.round((now - ts) / DAY_MS));
  if (days === 0) return 'today';
  return days === 1 ? 'yesterday' : `${days} days ago`;
};

function InlinePlayer({ id, title }: Pick<ListedVideo, 'id' | 'title'>) {
  return (
    <iframe
      class={styles.player}
      title={title}
      src={`${videoSite.embeds}/embed/${id}?autoplay=1&rel=0`}
      allow="autoplay; encrypted-media; picture-in-picture; fullscreen"
      allowFullScreen
      referrerPolicy="strict-origin-when-cross-origin"
    />
  );
}

/** A video that plays in its own place once it is tapped. */
export function VideoCard({ v }: { v: ListedVideo }) {
  const [isPlaying, setPlaying] = useState(false);
  useStage(isPlaying, () => setPlaying(false));
  const day = relativeDay(v.ts, pageNow());
  return (
    <article class={styles.card}>
      {isPlaying ? (
        <InlinePlayer id={v.id} title={v.title} />
      ) : (
        <button
          type="button"
          class={styles.start}
          aria-label={`Play ${v.title}`}
          onClick={() => setPlaying(true)}
        >
          <VideoThumb src={v.thumb}>
            <PlayMark />
          </VideoThumb>
        </button>
      )}
      <b dir="auto">{v.title}</b>
      <p>
        {day && `${day} · `}
        <OutsideLink href={v.url}>Watch on YouTube</OutsideLink>
      </p>
    </article>
  );
}
