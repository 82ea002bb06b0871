import { useRef, useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import { ActionButton } from '../../core/ui/ActionButton';
import { AskFirst } from '../../core/ui/AskFirst';
import { Failure } from '../../core/ui/Failure';
import { sameJson } from '../../domain/base/sameJson';
import {
  CLUB_FACT_FIELDS,
  type ClubFactKey,
  currentFactValue,
  validateClubFacts,
} from '../../domain/clubs/clubFacts';
import styles from './AdminClubs.module.css';
import type { ClubRow } from './leagueClubs';

type TypedFacts = Readonly<Record<ClubFactKey, string>>;
/** The fields that the editor has touched. */
export type Draft = Partial<TypedFacts>;

const KEYBOARDS = { text: 'text', number: 'numeric', link: 'url' } as const;

/** Two of these share a row. */
const SHORT: readonly ClubFactKey[] = ['capacity', 'founded', 'coachName', 'coachNationality'];

/** What helpers typed, else what the feeds say. */
const factsNow = ({ data, facts }: Pick<ClubRow, 'data' | 'facts'>): TypedFacts =>
  Object.fromEntries(
    CLUB_FACT_FIELDS.map(({ key }) => [key, String(facts?.[key] ?? currentFactValue(data, key))]),
  ) as TypedFacts;

/** Whether any of it is still to be stored. */
export const isUnsaved = (draft: Draft, row: ClubRow): boolean => {
  const now = factsNow(row);
  return !sameJson(validateClubFacts({ ...now, ...draft }), validateClubFacts(now));
};

const NOTHING: Draft = {};

interface Props {
  row: ClubRow;
  clubFacts: Pick<Services['clubFacts'], 'fetch' | 'save' | 'clear'>;
  /** The editor's name. */
  me: string;
  /** What was typed before and not saved. */
  draft?: Draft;
  /** Called without a draft when nothing differs from what is stored. */
  onType(draft?: Draft): void;
  /** Called once it is stored; the text says what was done. */
  onDone(text: string): void;
}

/** The eight facts of a club, to be filled in or given back to the feeds. */
export function ClubFactEditor({ row, clubFacts, me, draft = NOTHING, onType, onDone }: Props) {
  // The list was read earlier, and others may have typed since.
  const { value: facts = row.facts, reload } = useLoaded(() => clubFacts.fetch(row.id), [row.id]);
  const now = factsNow({ data: row.data, facts: facts ?? undefined });
  const typed = { ...now, ...draft };
  const form = useRef<HTMLFieldSetElement>(null);
  const [isBusy, setBusy] = useState(false);
  const [isAsking, ask] = useState(false);
  const [error, setError] = useState<{ text: string; field?: string }>();

  const type = (key: ClubFactKey, text: string): void => {
    const { [key]: _, ...others } = draft;
    const next: Draft = text === now[key] ? others : { ...others, [key]: text };
    onType(Object.keys(next).length ? next : undefined);
  };
  const run = async (write: () => Promise<void>, failed: string, done: string): Promise<void> => {
    setBusy(true);
    setError(undefined);
    try {
      await write();
    } catch (failure) {
      setError({ text: (await whyNotSaved(failure)) || failed });
      // Somebody else may have changed it: show what is stored now.
      reload();
      setBusy(false);
      return;
    }
    onDone(done);
  };
  const save = async (): Promise<void> => {
    if (isBusy) return;
    const [wrong] = Object.entries(validateClubFacts(typed).errors);
    if (wrong) {
      const [field, text] = wrong;
      setError({ field, text });
      form.current!.querySelector<HTMLElement>(`[name="${field}"]`)?.focus();
      return;
    }
    const untouched = CLUB_FACT_FIELDS.map(({ key }) => key).filter(key => !(key in draft));
    // Of these, only the feeds' own words are sent: what was typed is stored already, or another editor removed it.
    const fromFeeds = untouched.filter(key => facts?.[key] === undefined);
    const input = { ...Object.fromEntries(fromFeeds.map(key => [key, now[key]])), ...draft };
    await run(
      () => clubFacts.save(row.id, input, me, untouched),
      'Could not save',
      'saved for everybody.',
    );
  };
  const reset = (): Promise<void> =>
    run(() => clubFacts.clear(row.id), 'Could not reset', 'back to automatic.');

  return (
    <fieldset ref={form} class={styles.editor} aria-label={`Facts about ${row.name}`}>
      <div class={styles.fields}>
        {CLUB_FACT_FIELDS.map(({ key, label, ...field }) => (
          <div key={key} class={SHORT.includes(key) ? undefined : styles.wide}>
            <label class="field">
              {label}
              <input
                class="input"
                name={key}
                dir="auto"
                autocomplete="off"
                inputMode={KEYBOARDS[field.kind]}
                maxLength={field.kind === 'text' ? field.max : undefined}
                aria-invalid={error?.field === key}
                value={typed[key]}
                onInput={event => type(key, event.currentTarget.value)}
                onKeyDown={event => event.key === 'Enter' && save()}
              />
            </label>
            {error?.field === key && <Failure text={error.text} />}
          </div>
        ))}
      </div>
      {error && !error.field && <Failure text={error.text} />}
      {isAsking ? (
        <AskFirst
          question={`Delete what was typed about ${row.name}?`}
          yes="Delete it"
          onYes={reset}
          onNo={() => ask(false)}
        />
      ) : (
        <div class={styles.acts}>
          <ActionButton class="btn primary" disabled={isBusy} onAct={save}>
            Save
          </ActionButton>
          {facts && (
            <button type="button" class="btn" disabled={isBusy} onClick={() => ask(true)}>
              Back to automatic
            </button>
          )}
        </div>
      )}
    </fieldset>
  );
}
