import { useEffect, useRef } from 'preact/hooks';
import { ActionButton } from './ActionButton';
import styles from './AskFirst.module.css';
import { useBackCloses } from './useBackCloses';

interface Props {
  /** Names what is about to happen. */
  question: string;
  /** The text on the button that says yes. */
  yes: string;
  onYes(): Promise<unknown>;
  onNo(): void;
}

/** Asks, right where the tap was, before something that can't be undone. */
export function AskFirst({ question, yes, onYes, onNo }: Props) {
  const no = useRef<HTMLButtonElement>(null);
  useEffect(() => no.current?.focus(), []);
  useBackCloses(onNo, { byEscape: true });
  return (
    <fieldset class={styles.ask} aria-label={question}>
      <b>{question}</b>
      <div>
        <button ref={no} type="button" class="btn" onClick={onNo}>
          Cancel
        </button>
        <ActionButton class={`btn ${styles.sure}`} onAct={onYes}>
          {yes}
        </ActionButton>
      </div>
    </fieldset>
  );
}
