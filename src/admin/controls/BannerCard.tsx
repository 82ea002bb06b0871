import { useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useKept } from '../../core/page/useKept';
import { ActionButton } from '../../core/ui/ActionButton';
import { Choice } from '../../core/ui/Choice';
import {
  type Announcement,
  BANNER_DURATIONS,
  cleanControlText,
  MAX_CONTROL_TEXT,
  makeBanner,
} from '../../domain/app/appControls';
import { DAY_MS } from '../../domain/base/time';
import tools from '../ui/tools.module.css';
import { bannerState } from './bannerState';

const TONES = [
  ['info', 'Info'],
  ['warn', 'Warning'],
] as const;

interface Props {
  banner: Announcement | null;
  /** Puts `next` in place of the banner that is shown, or nothing. Returns whether it was stored. */
  onChange(seen: Announcement | null, next: Announcement | null, done: string): Promise<boolean>;
}

/** A word to everybody, on top of every page. */
export function BannerCard({ banner, onChange }: Props) {
  const [text, write] = useKept('announcement', '');
  const [tone, setTone] = useState<Announcement['tone']>('info');
  const [hours, setHours] = useState('24');
  const state = banner && bannerState(banner, pageNow());

  const publish = async (): Promise<void> => {
    const next = makeBanner(text, tone, pageNow(), hours);
    const isStored = await onChange(banner, next, 'Banner is live.');
    if (isStored) write(now => (now === text ? '' : now));
  };
  const pin = (meant: Announcement): Promise<boolean> =>
    meant.pinned
      ? onChange(
          meant,
          { ...meant, pinned: false, until: pageNow() + DAY_MS },
          'Unpinned: it ends in 1 day.',
        )
      : onChange(
          meant,
          { ...meant, pinned: true, until: 0 },
          'Pinned: it stays until you remove it.',
        );

  return (
    <section class={`card ${tools.card}`} aria-label="Announcement banner">
      <h2>📣 Announcement banner</h2>
      {banner && state && (
        <>
          <p dir="auto">
            {state.heading}: <b>{banner.text}</b> · {state.end}
          </p>
          <div class={tools.acts}>
            <ActionButton onAct={() => pin(banner)}>
              {banner.pinned ? 'Unpin (ends in 1 day)' : '📌 Pin it'}
            </ActionButton>
            <ActionButton
              class="btn danger"
              onAct={() => onChange(banner, null, 'Banner removed.')}
            >
              Remove banner
            </ActionButton>
          </div>
        </>
      )}
      <label class="field">
        Message (max 200 characters)
        <textarea
          class="input"
          dir="auto"
          maxLength={MAX_CONTROL_TEXT}
          value={text}
          onInput={({ currentTarget: { value } }) => write(() => value)}
        />
      </label>
      <label class="field">
        How long should it stay?
        <select class="input" value={hours} onChange={event => setHours(event.currentTarget.value)}>
          {BANNER_DURATIONS.map(({ value, label }) => (
            <option key={value} value={String(value)}>
              {label}
            </option>
          ))}
        </select>
      </label>
      <Choice label="Tone" options={TONES} value={tone} onChoose={setTone} />
      <ActionButton
        class="btn primary"
        disabled={!cleanControlText(text, MAX_CONTROL_TEXT)}
        onAct={publish}
      >
        Publish
      </ActionButton>
    </section>
  );
}
