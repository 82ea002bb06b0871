import { useState } from 'preact/hooks';
import { removeText } from '../../core/device/deviceStorage';
import { LOGIN_ATTEMPTS_KEY } from '../../core/session/loginAttempts';
import { AuthField } from './AuthField';
import { AuthForm, SubmitButton } from './AuthForm';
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
    if (!answer.ok) return setError(answer.error);
    // Wrong guesses at the old password would keep the new one out for ten minutes.
    removeText(LOGIN_ATTEMPTS_KEY);
    onDone(answer.name);
  };

  return (
    <AuthForm onSubmit={() => void run(save)}>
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
      <SubmitButton isBusy={isBusy} label="Save new password" />
    </AuthForm>
  );
}
