import { useState } from 'preact/hooks';
import type { Services } from '../core/services';
import type { MatchVideoLink } from '../domain/match/matchVideoLinks';
import type { MatchVideo } from '../providers/matchVideos';
import styles from './MatchVideosSection.module.css';
import { VideoModal } from './VideoModal';
import { alternativesTo } from './video/alternativesTo';
import { LangPick } from './video/LangPick';
import { VideoLinkTools } from './video/VideoLinkTools';
import { PlayMark, VideoThumb } from './video/VideoThumb';
import { filterByLang, useVideoLang } from './video/videoLang';

interface Props {
  match: { id: number | string };
  vids: readonly MatchVideo[];
  /** The moderators' links as they are stored. */
  admin?: readonly MatchVideoLink[];
  /** Whether this person may attach links. */
  isAdmin?: boolean;
  repo: Pick<Services['matches'], 'addMatchVideo' | 'removeMatchVideo'>;
  reload(): void;
}

function VideoButton({ video, onPlay }: { video: MatchVideo; onPlay(video: MatchVideo): void }) {
  const { title, thumb, kind, channel } = video;
  return (
    <li>
      <button
        type="button"
        class={styles.video}
        aria-label={['Play', title, channel].filter(Boolean).join(' ')}
        onClick={() => onPlay(video)}
      >
        <VideoThumb src={thumb}>
          <PlayMark />
        </VideoThumb>
        <b dir="auto">{`${kind === 'goal' ? '⚽ ' : ''}${title}`}</b>
        {channel && <small>{channel}</small>}
      </button>
    </li>
  );
}

/** Highlights and goals of one match, with the moderators' tools for them. */
export function MatchVideosSection(props: Props) {
  const { match, vids, admin = [], isAdmin = false, repo, reload } = props;
  const [lang, chooseLang] = useVideoLang();
  const [playing, setPlaying] = useState<MatchVideo | null>(null);

  const inLanguage = filterByLang(vids, lang);
  const shown = [
    ...inLanguage.filter(({ kind }) => kind === 'highlights'),
    ...inLanguage.filter(({ kind }) => kind !== 'highlights'),
  ];
  if (!shown.length && !isAdmin) return null;
  return (
    <section class={styles.section} aria-label="Match videos">
      <h3>🎬 Highlights and goals</h3>
      <LangPick vids={vids} lang={lang} onChange={chooseLang} />
      {shown.length > 0 ? (
        <ul class={styles.videos}>
          {shown.map(video => (
            <VideoButton key={video.key} video={video} onPlay={setPlaying} />
          ))}
        </ul>
      ) : (
        <p class="muted">
          No video found yet. The clubs' channels and sports channels are checked every hour or so.
        </p>
      )}
      {isAdmin && <VideoLinkTools matchId={match.id} links={admin} repo={repo} reload={reload} />}
      <VideoModal
        video={playing}
        onClose={() => setPlaying(null)}
        alts={alternativesTo(playing, shown)}
        onPick={setPlaying}
      />
    </section>
  );
}
