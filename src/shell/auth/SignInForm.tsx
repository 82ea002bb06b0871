import { useEffect, useState } from 'preact/hooks';
import { withDeadline } from '../../core/session/savedSignIn';
import type { AuthService, SignedIn } from '../../core/stores/authService';
import { looksLikeEmail } from '../../domain/base/looksLikeEmail';
import { prepareTour } from '../prepareTour';
import { secureSession } from '../secure';
import { AuthField } from './AuthField';
import { AuthForm, SubmitButton } from './AuthForm';
import { useRequest } from './useRequest';

export type Auth = Pick<AuthService, 'login' | 'register'>;

interface Props {
  auth: Auth;
  mode: 'login' | 'register';
  username: string;
  onUsername(name: string): void;
  status?: string;
  onTry(): void;
  onLoggedIn(result: SignedIn): void;
}

const SECURE_WAIT_MS = 6000;

type Field = 'username' | 'email' | 'password';

/** The field that a refusal is about; all others are shown above the button. */
const CONCERNS: readonly (readonly [refusal: RegExp, field: Field])[] = [
  [/^username|^that is an e-mail/i, 'username'],
  [/\bemail\b/i, 'email'],
  [/^password|^wrong username or password/i, 'password'],
];

interface Refusal {
  text: string;
  field?: Field;
}

const refusalOf = (text: string, username: string): Refusal => {
  if (text === 'Fill all fields.')
    return { text, field: username.trim() ? 'password' : 'username' };
  return { text, field: CONCERNS.find(([refusal]) => refusal.test(text))?.[1] };
};

/** After a sign-in that the server had no part in: the database may still be told who is there. */
const secureIfPossible = async (name: string, password: string): Promise<void> => {
  try {
    const signedIn = secureSession().then(secure => secure.startSecureSession(name, password));
    await withDeadline(signedIn, SECURE_WAIT_MS);
  } catch {}
};

export function SignInForm(props: Props) {
  const { auth, mode, username, onUsername, status, onTry, onLoggedIn } = props;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [refusal, setRefusal] = useState<Refusal>();
  const { isBusy, run } = useRequest();
  const isNew = mode === 'register';
  useEffect(() => setRefusal(undefined), [mode]);
  useEffect(() => {
    if (isNew) void prepareTour();
  }, [isNew]);
  const errorOf = (field: Field): string | undefined =>
    refusal?.field === field ? refusal.text : undefined;

  const submit = (): Promise<void> =>
    run(async () => {
      setRefusal(undefined);
      onTry();
      try {
        const result = isNew
          ? await auth.register({ username, email, password })
          : await auth.login({ username, password });
        if (!result.ok) return setRefusal(refusalOf(result.error, username));
        if (!result.secure) await secureIfPossible(result.name || username.trim(), password);
        onLoggedIn(result);
      } catch {
        setRefusal({ text: 'Something went wrong. Please try again.' });
      }
    });

  return (
    <AuthForm onSubmit={() => void submit()}>
      <AuthField
        label="Username"
        name="username"
        autocomplete="username"
        value={username}
        onType={onUsername}
        error={errorOf('username')}
      >
        {!isNew && looksLikeEmail(username) && (
          <p>
            That looks like an e-mail address. Sign in with your <b>username</b> (the name you chose
            when you signed up). Forgot it? Tap Forgot password.
          </p>
        )}
      </AuthField>
      {isNew && (
        <AuthField
          label="Email"
          name="email"
          type="email"
          autocomplete="email"
          value={email}
          onType={setEmail}
          error={errorOf('email')}
        />
      )}
      <AuthField
        label="Password"
        name="password"
        type="password"
        autocomplete={isNew ? 'new-password' : 'current-password'}
        value={password}
        onType={setPassword}
        error={errorOf('password')}
      />
      {refusal && !refusal.field && (
        <p class="auth-error" role="alert">
          {refusal.text}
        </p>
      )}
      <SubmitButton isBusy={isBusy} label={isNew ? 'Create account' : 'Sign in'} />
      <p class="auth-status" role="status">
        {status}
      </p>
    </AuthForm>
  );
}
