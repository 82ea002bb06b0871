/*
 * Reads the typed line again at each render and shows which tone it would be sent with. A tone
 * picked by hand overrides the one that was read. Sending packs the table's tier, the tone and the
 * line into a reply id, which goes out as an ordinary emote command. The draft is kept twice: in
 * the component for drawing, and in the desk's state so that it outlives the box.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { DominoBanter } from '../../talk/catalogue';
import { TONES } from '../../talk/counts';
import { DominoTalk, type TalkReading } from '../../talk/reader';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { tierOfTable } from './tier';
import { usePanelFocus } from './usePanelFocus';

const LONGEST = 90;
const FOCUS_AFTER_MS = 40;
/** Below this, the tone reader is only guessing. */
const SURE = 0.45;

interface Draft {
  text: string;
  /** The tone chosen by hand; if empty, the tone reader decides. */
  chosen: string;
}

/** What the bots will make of it. */
const readsAs = ({ tone, confidence, family, empty }: TalkReading, chosen: string): string => {
  // An empty `chosen` falls through to the tone that was read. With nothing chosen, a confidence
  // of 0.3 adds the note of doubt and 0.45 doesn't; a tone chosen by hand never gets it.
  const meant = chosen || tone;
  const parts = meant
    ? [
        `${t('say_reads')} ${t(`tone_${meant}` as 'tone_a')}`,
        !chosen && confidence < SURE && t('say_low'),
      ]
    : [t(empty ? 'say_pick' : 'say_unknown')];
  return [...parts, family && t('say_family')].filter(Boolean).join(' · ');
};

/** Turns a typed line into a tone, and sends that tone alone: the words stay on the device. */
export function SayBox({ desk }: { desk: TableDesk }) {
  const { state } = desk;
  // The desk's state is read only when the box opens; from then on `change` keeps both copies
  // equal.
  const [draft, setDraft] = useState<Draft>({ text: state.sayText, chosen: state.sayTone ?? '' });
  const field = useRef<HTMLInputElement>(null);
  const { panel, close, onKeyDown } = usePanelFocus<HTMLFormElement>(desk);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  // Fields left out of `next` keep their value, so typing doesn't drop a chosen tone.
  const change = (next: Partial<Draft>): void => {
    const { text, chosen } = { ...draft, ...next };
    state.sayText = text;
    state.sayTone = chosen || null;
    setDraft({ text, chosen });
  };
  const reading = DominoTalk.analyze(draft.text);
  const tone = draft.chosen || reading.tone;

  const send = async (event: Event): Promise<void> => {
    event.preventDefault();
    const tier = tierOfTable(desk);
    // An empty tier means a table that doesn't talk.
    if (!tone || !tier) return;
    const { text } = draft;
    // A tone may be sent without words; the time then stands in for the line.
    const line = text.trim() ? text : `x${Date.now()}`;
    const id = DominoTalk.replyId(tier, tone, line, DominoBanter.CHIP_VARIANTS);
    // The waiting quick answers go too, or they would appear once the box is closed.
    Object.assign(state, { sayText: '', sayTone: null, pendingChips: null });
    close();
    const answer = await desk.sendCommand({ type: 'emote', id });
    // If refused, the words are still there for another try.
    if (!answer.ok && !state.sayText) state.sayText = text;
  };

  return (
    <form ref={panel} class="dm-saybox" onSubmit={send} onKeyDown={onKeyDown}>
      <div class="line">
        <input
          ref={field}
          type="text"
          dir="auto"
          maxLength={LONGEST}
          autocomplete="off"
          autocapitalize="off"
          autocorrect="off"
          spellcheck={false}
          enterkeyhint="send"
          placeholder={t('say_ph')}
          aria-label={t('say')}
          value={draft.text}
          onInput={event => change({ text: event.currentTarget.value })}
        />
        <button type="submit" class="send" disabled={!tone}>
          {t('say_send')}
        </button>
        <button type="button" class="x" aria-label={t('close_x')} onClick={close}>
          ×
        </button>
      </div>
      <p class="reads" role="status">
        {readsAs(reading, draft.chosen)}
      </p>
      <fieldset class="tones" aria-label={t('say_tones')}>
        {TONES.map(letter => (
          <button
            key={letter}
            type="button"
            class={`tone-${letter}${letter === tone ? ' read' : ''}`}
            aria-pressed={letter === draft.chosen}
            onClick={() => {
              // A second tap on the chosen tone gives the choice back to the reader.
              change({ chosen: letter === draft.chosen ? '' : letter });
              field.current?.focus();
            }}
          >
            {t(`tone_${letter}` as 'tone_a')}
          </button>
        ))}
      </fieldset>
      <p class="note">{t('say_note')}</p>
    </form>
  );
}
