import type { TargetedSubmitEvent } from 'preact';
import { useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { MATCH_VIDEOS_FULL, type MatchVideoLink } from '../../domain/match/matchVideoLinks';
import { parseVideoLink } from '../../providers/matchVideos';
import styles from './VideoLinkTools.module.css';

const KINDS = [
  ['highlights', 'Highlights', 'Match highlights'],
  ['goal', 'Goal clip', 'Goal clip'],
] as const;
type Kind = (typeof KINDS)[number][0];

const titleOf = (kind: Kind): string => KINDS.find(([key]) => key === kind)![2];

interface Props {
  matchId: number | string;
  /** The links as they are stored. */
  links: readonly MatchVideoLink[];
  repo: Pick<Services['matches'], 'addMatchVideo' | 'removeMatchVideo'>;
  reload(): void;
}

/** Moderators attach videos that the channels don't show, and take them away again. */
export function VideoLinkTools({ matchId, links, repo, reload }: Props) {
  const [text, setText] = useState('');
  const [kind, setKind] = useState<Kind>('highlights');
  const [status, setStatus] = useState('');
  const [isBusy, setBusy] = useState(false);

  const add = async (event: TargetedSubmitEvent<HTMLFormElement>): Promise<void> => {
    event.preventDefault();
    const url = text.trim();
    if (!parseVideoLink(url)) {
      setStatus('Paste a YouTube link, or a direct .mp4 / .m3u8 link (https).');
      return;
    }
    setBusy(true);
    try {
      await repo.addMatchVideo(matchId, { url, kind, title: titleOf(kind), ts: Date.now() });
      setText('');
      setStatus('Saved.');
      reload();
    } catch (error) {
      const isFull = error instanceof Error && error.message === MATCH_VIDEOS_FULL;
      setStatus(isFull ? MATCH_VIDEOS_FULL : 'Could not save (admin only).');
    }
    setBusy(false);
  };

  const remove = async (url: string): Promise<void> => {
    try {
      await repo.removeMatchVideo(matchId, url);
      setStatus('');
      reload();
    } catch {
      setStatus('Could not remove.');
    }
  };

  return (
    <div class={styles.tools}>
      {/* The browser's own word on a wrong link would come before ours. */}
      <form noValidate onSubmit={add}>
        <input
          class="input"
          type="url"
          inputMode="url"
          aria-label="Video link"
          placeholder="Paste a video link for this match"
          value={text}
          onInput={event => setText(event.currentTarget.value)}
        />
        <select
          class="input"
          aria-label="Video kind"
          value={kind}
          onChange={event => setKind(event.currentTarget.value as Kind)}
        >
          {KINDS.map(([key, label]) => (
            <option key={key} value={key}>
              {label}
            </option>
          ))}
        </select>
        <button type="submit" class="btn" disabled={isBusy}>
          Add
        </button>
      </form>
      <p role="status">{status}</p>
      {links.length > 0 && (
        <ul>
          {links.map(({ url, kind: stored }, place) => (
            <li key={`${place} ${url}`}>
              {`${stored}: ${url.slice(0, 40)}… `}
              <button
                type="button"
                class="link-btn"
                aria-label={`remove ${url}`}
                onClick={() => remove(url)}
              >
                remove
              </button>
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}
