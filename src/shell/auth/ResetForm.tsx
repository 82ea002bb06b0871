import { useState } from 'preact/hooks';
import { AuthField } from './AuthField';
import { postMail } from './mail';
import { useRequest } from './useRequest';

interface Props {
  /** From the link in the e-mail. */
  token: string;
  /** With the account's name, when the server tells it. */
  onDone(name?: string): void;
}

export function ResetForm({ token, onDone }: Props) {
  const [password, setPassword] = useState('');
  const [error, setError] = useState<string>();
  const { isBusy, run } = useRequest();

  const save = async (): Promise<void> => {
    setError(undefined);
    const answer = await postMail({ action: 'reset-confirm', token, password });
    if (answer.ok) onDone(answer.name);
    else setError(answer.error);
  };

  return (
    <form
      class="auth-form"
      noValidate
      onSubmit={event => {
        event.preventDefault();
        void run(save);
      }}
    >
      <p>Choose a new password.</p>
      <AuthField
        label="New password"
        name="password"
        type="password"
        autocomplete="new-password"
        value={password}
        onType={setPassword}
        error={error}
      />
      <button type="submit" class="btn primary wide" disabled={isBusy}>
        {isBusy ? 'Please wait…' : 'Save new password'}
      </button>
    </form>
  );
}
