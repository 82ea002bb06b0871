import { useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { ActionButton } from '../../core/ui/ActionButton';
import { AskedButton } from '../../core/ui/AskedButton';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRest } from '../../core/ui/useRest';
import { counted } from '../../domain/base/counted';
import type { VideoCoverageRow } from '../../providers/videoCoverage';
import { type SourceStatus, VIDEO_LANGUAGES } from '../../providers/youtube';
import tools from '../ui/tools.module.css';
import type { Say } from '../ui/useAnswer';
import styles from './AdminControls.module.css';
import { type NewChannel, useChannels } from './useChannels';

const MAX_LABEL = 40;
const EMPTY: NewChannel = { channel: '', label: '', lang: '' };

const statusText = (status: SourceStatus | undefined): string => {
  if (!status) return '⏳ not read yet';
  return status.error ? `⚠️ ${status.error}` : `✅ ${status.count} videos`;
};

const coverageText = ({ name, total, langs, arabicName }: VideoCoverageRow): string => {
  const counts = Object.entries(langs).map(([lang, count]) => `${lang} ${count}`);
  return `${name}: ${total} video(s)${
    counts.length ? ` (${counts.join(', ')})` : ''
  }${arabicName ? '' : ' · no Arabic name known'}`;
};

interface FormProps {
  /** Returns whether it was added. */
  onAdd(channel: NewChannel): Promise<boolean>;
}

function NewChannelForm({ onAdd }: FormProps) {
  const [typed, type] = useState(EMPTY);
  const change = (news: Partial<NewChannel>): void => type(now => ({ ...now, ...news }));
  const add = async (): Promise<void> => {
    // What was refused stays, to be corrected.
    if (await onAdd(typed)) type(now => (now === typed ? EMPTY : now));
  };
  return (
    <div class={styles.form}>
      <input
        class="input"
        aria-label="Channel link or @name"
        placeholder="Channel link or @name"
        autocomplete="off"
        autocapitalize="none"
        value={typed.channel}
        onInput={event => change({ channel: event.currentTarget.value })}
      />
      <input
        class="input"
        aria-label="Name (optional)"
        placeholder="Name (optional)"
        maxLength={MAX_LABEL}
        value={typed.label}
        onInput={event => change({ label: event.currentTarget.value })}
      />
      <select
        class="input"
        aria-label="Language"
        value={typed.lang}
        onChange={event => change({ lang: event.currentTarget.value })}
      >
        <option value="">Language: any</option>
        {VIDEO_LANGUAGES.map(([code, name]) => (
          <option key={code} value={code}>
            {name}
          </option>
        ))}
      </select>
      <ActionButton class="btn primary" onAct={add}>
        Add
      </ActionButton>
    </div>
  );
}

interface Props {
  matches: Services['matches'];
  say: Say;
}

/** Where the videos of matches, clubs and players come from. */
export function VideoChannelsCard({ matches, say }: Props) {
  const { list, status, coverage, hasFailed, retry, add, remove, reset } = useChannels(
    matches,
    say,
  );
  const rows = useRest<HTMLUListElement>(list?.length ?? 0);
  return (
    <section class={`card ${tools.card} ${styles.wide}`} aria-label="Video channels">
      <h2>🎬 Video channels</h2>
      <p class="muted small">
        Match highlights, goal clips and player videos come from these YouTube channels (and from
        each club's own channel). A video is attached to a match, club or player only when its title
        names them. Set the language of a channel so viewers can pick Arabic, English, Turkish…
        (beIN has one channel per country). Checked every hour. Their live TV streams cannot be
        used: only what they post on YouTube.
      </p>
      {hasFailed && <LoadFailed text="Could not load." onRetry={retry} />}
      {!list && !hasFailed && <Skeleton blocks={[44, 44, 44]} label="Loading channels" />}
      {list && (
        <>
          <ul ref={rows} class={styles.channels} aria-label="Channels">
            {list.map(({ url, label, lang }) => (
              <li key={url}>
                <p>
                  <b>{label}</b>
                  {lang && ` · ${lang}`}
                </p>
                <span class="small muted">
                  {coverage && statusText(status.find(row => row.label === label))}
                </span>
                <ActionButton
                  class="btn small"
                  aria-label={`Remove ${label}`}
                  onAct={() => remove(url)}
                >
                  Remove
                </ActionButton>
              </li>
            ))}
          </ul>
          <NewChannelForm onAdd={add} />
          <AskedButton
            question={`Replace your ${counted(list.length, 'channel')} with the starting list?`}
            yes="Replace them"
            onYes={reset}
          >
            Reset to starting list
          </AskedButton>
        </>
      )}
      {coverage && (
        <>
          <h3>Club coverage, last 14 days</h3>
          <p class="muted small">
            Videos from the channels above whose title names the club. Red means none: add a channel
            for that club's league, or the club's name is not in the Arabic list yet.
          </p>
          <ul class={styles.coverage} aria-label="Club coverage">
            {coverage.map(row => (
              <li key={row.name} data-level={row.level}>
                {coverageText(row)}
              </li>
            ))}
          </ul>
        </>
      )}
    </section>
  );
}
