import { useState } from 'preact/hooks';
import { askOnce } from '../../core/session/askSurely';
import { noteSignOut } from '../../core/session/signOutNotes';
import { Failure } from '../../core/ui/Failure';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { whyRefused } from './callMailApi';
import { SettingCard } from './SettingCard';
import styles from './settings.module.css';

const CONFIRMATION = 'DELETE';

interface Props {
  /** Signs the person out. */
  onDeleted(): void;
  isAdmin: boolean;
}

/** Deletes a whole account. The owner's can't be deleted. */
export function DeleteAccountCard({ onDeleted, isAdmin }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [password, typePassword] = useState('');
  const [word, typeWord] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  const cancel = (): void => {
    setOpen(false);
    setError('');
  };
  useBackCloses(isOpen ? cancel : null);
  if (isAdmin) return null;
  if (!isOpen) {
    return (
      <SettingCard
        title="Delete my account"
        text="Removes your profile, predictions, points, league memberships and notification settings for good. This cannot be undone."
      >
        <button type="button" class="btn small" onClick={() => setOpen(true)}>
          Delete my account…
        </button>
      </SettingCard>
    );
  }

  const remove = async (): Promise<void> => {
    setBusy(true);
    setError('');
    const answer = await askOnce('/api/account', { body: { action: 'delete', password } });
    setBusy(false);
    if (answer.body?.ok !== true) return setError(whyRefused(answer));
    onDeleted();
    // So that the sign-in form says why it is there.
    noteSignOut('deleted');
  };
  return (
    <SettingCard
      title="Delete my account"
      text="Type your password and the word DELETE to confirm. Messages you wrote in public match rooms may stay visible under your username."
    >
      <label class="field">
        Password
        <input
          type="password"
          class="input"
          autocomplete="current-password"
          value={password}
          onInput={event => typePassword(event.currentTarget.value)}
        />
      </label>
      <label class="field">
        Type DELETE
        <input
          class="input"
          autocomplete="off"
          autocapitalize="characters"
          value={word}
          onInput={event => typeWord(event.currentTarget.value)}
        />
      </label>
      <Failure text={error} />
      <div class={styles.row}>
        <button
          type="button"
          class="btn small danger"
          disabled={isBusy || !password || word !== CONFIRMATION}
          onClick={remove}
        >
          {isBusy ? 'Deleting…' : 'Delete everything'}
        </button>
        <button type="button" class="btn small" disabled={isBusy} onClick={cancel}>
          Cancel
        </button>
      </div>
    </SettingCard>
  );
}
