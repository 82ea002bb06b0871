import { useEffect, useRef, useState } from 'preact/hooks';
import { Dialog } from '../core/ui/Dialog';
import { OutsideLink } from '../core/ui/OutsideLink';
import { Portal } from '../core/ui/Portal';
import type { MatchVideo } from '../providers/matchVideos';
import { videoWatchUrl } from '../providers/videoSite';
import { useSheetDrag } from './useSheetDrag';
import styles from './VideoModal.module.css';
import { checkEmbeddable } from './video/checkEmbeddable';
import { VIDEO_GONE } from './video/playerMessages';
import { useStage } from './video/stage';
import { VideoPlayer } from './video/VideoPlayer';

export { BLOCKED_VIDEO_CODES, parsePlayerErrorCode } from './video/playerMessages';

const MOST_ALTERNATIVES = 3;

interface Props {
  /** Null shows nothing. */
  video: MatchVideo | null;
  onClose(): void;
  /** Other videos of the same match, in case this one doesn't play. */
  alts?: readonly MatchVideo[];
  onPick?(video: MatchVideo): void;
}

const siteIdOf = ({ src }: MatchVideo): string | null => (src.kind === 'youtube' ? src.id : null);

function SiteLink({ id, text, button }: { id: string; text: string; button?: boolean }) {
  return (
    <OutsideLink href={videoWatchUrl(id)} class={button ? 'btn' : undefined}>
      {text}
    </OutsideLink>
  );
}

/** Why a video doesn't play here: its code, or null where its channel says so beforehand. */
const reasonFor = (code: number | null): string => {
  if (code === null) return 'The channel has switched off playing this video outside YouTube.';
  if (code === VIDEO_GONE) return 'This video is not available any more.';
  return 'YouTube will not play this video here: the channel or your country does not allow it.';
};

type BlockedProps = Pick<Props, 'alts' | 'onPick'> & { video: MatchVideo; code: number | null };

function Blocked({ video, code, alts = [], onPick }: BlockedProps) {
  const id = siteIdOf(video);
  return (
    <div class={styles.blocked}>
      <p role="status">{reasonFor(code)}</p>
      {id && <SiteLink id={id} text="▶ Open in YouTube" button />}
      {onPick && alts.length > 0 && (
        <>
          <p class={styles.others}>Other versions of this match you can try:</p>
          {alts.slice(0, MOST_ALTERNATIVES).map((other, place) => (
            <button
              key={other.key}
              type="button"
              class={place ? 'btn' : 'btn primary'}
              onClick={() => onPick(other)}
            >
              {`▶ ${other.channel ? `${other.channel}: ` : ''}${other.title}`}
            </button>
          ))}
        </>
      )}
    </div>
  );
}

/** One video, until another takes its place. */
function Stage({ video, alts, onPick }: Pick<Props, 'alts' | 'onPick'> & { video: MatchVideo }) {
  const id = siteIdOf(video);
  const [isRefused, setRefused] = useState(video.emb === false);
  const [code, setCode] = useState<number | null>(null);
  useStage(true);

  useEffect(() => {
    if (!id || video.emb === false) return;
    const leaving = new AbortController();
    checkEmbeddable(id, leaving.signal).then(
      isAllowed => isAllowed || leaving.signal.aborted || setRefused(true),
    );
    return () => leaving.abort();
  }, []);

  if (isRefused || code !== null) {
    // What the channel says beforehand explains more than the player's code, unless the video is gone.
    const why = isRefused && code !== VIDEO_GONE ? null : code;
    return <Blocked video={video} code={why} alts={alts} onPick={onPick} />;
  }
  return (
    <>
      <VideoPlayer src={video.src} title={video.title} onFail={setCode} />
      {id && (
        <p class={styles.help}>
          Does not play (blocked by the channel or in your country)?{' '}
          <SiteLink id={id} text="Open it in YouTube" />
        </p>
      )}
    </>
  );
}

function Sheet({ video, onClose, alts, onPick }: Props & { video: MatchVideo }) {
  const stage = useRef<HTMLDivElement>(null);
  useSheetDrag(stage, onClose);
  return (
    <Dialog title={video.title} closeLabel="Close video" class={styles.sheet} onClose={onClose}>
      <div ref={stage}>
        <Stage key={video.key} video={video} alts={alts} onPick={onPick} />
      </div>
    </Dialog>
  );
}

/** Plays one video over the page, or says why it can't and what can be watched instead. */
export function VideoModal({ video, ...rest }: Props) {
  return video && <Portal>{<Sheet video={video} {...rest} />}</Portal>;
}
