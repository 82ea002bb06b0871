import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import type { VideoSrc } from '../../providers/matchVideos';
import { videoSite } from '../../providers/videoSite';
import { attachVideo } from './attachVideo';
import {
  BLOCKED_VIDEO_CODES,
  greetPlayer,
  isPlayerOrigin,
  parsePlayerErrorCode,
} from './playerMessages';
import styles from './VideoPlayer.module.css';

interface Props {
  src: VideoSrc;
  title?: string;
  autoPlay?: boolean;
  /** Gets the code with which the video site refuses to play here. */
  onFail?(code: number): void;
}

function SitePlayer({ id, title, autoPlay, onFail }: Omit<Props, 'src'> & { id: string }) {
  const frame = useRef<HTMLIFrameElement>(null);
  const fail = useRef(onFail);
  fail.current = onFail;

  // Before the frame loads: its player says only once that it may not play.
  useLayoutEffect(() => {
    const onMessage = ({ source, origin, data }: MessageEvent): void => {
      if (!source || source !== frame.current?.contentWindow || !isPlayerOrigin(origin)) return;
      const code = parsePlayerErrorCode(data);
      if (code !== null && BLOCKED_VIDEO_CODES.includes(code)) fail.current?.(code);
    };
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, []);

  const query = `${autoPlay ? 'autoplay=1&' : ''}rel=0&playsinline=1&enablejsapi=1`;
  return (
    <iframe
      ref={frame}
      class={styles.player}
      title={title}
      src={`${videoSite.embeds}/embed/${id}?${query}`}
      allow="autoplay; encrypted-media; picture-in-picture; fullscreen"
      allowFullScreen
      referrerPolicy="strict-origin-when-cross-origin"
      onLoad={event => greetPlayer(event.currentTarget)}
    />
  );
}

type FilmProps = Pick<Props, 'title' | 'autoPlay'> & {
  src: Exclude<VideoSrc, { kind: 'youtube' }>;
};

function FilmPlayer({ src, title, autoPlay }: FilmProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [failed, setFailed] = useState(false);
  useEffect(() => attachVideo(video.current!, src, () => setFailed(true)), []);
  if (failed) {
    return (
      <p role="alert" class={styles.failed}>
        This video could not be played here.
      </p>
    );
  }
  return (
    // biome-ignore lint/a11y/useMediaCaption: clips of the channels come without captions.
    <video
      ref={video}
      class={styles.player}
      aria-label={title}
      controls
      playsInline
      autoPlay={autoPlay}
      onError={() => setFailed(true)}
    />
  );
}

/** Plays a video of the video site, a file or a stream. */
export function VideoPlayer({ src, title = 'Video', autoPlay = true, onFail }: Props) {
  // A player of its own for each video: another address in the same frame would be a step for the Back button.
  return src.kind === 'youtube' ? (
    <SitePlayer key={src.id} id={src.id} title={title} autoPlay={autoPlay} onFail={onFail} />
  ) : (
    <FilmPlayer key={src.url} src={src} title={title} autoPlay={autoPlay} />
  );
}
