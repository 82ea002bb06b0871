import { useEffect, useState } from 'preact/hooks';
import { keepsAnything } from '../../core/device/deviceStorage';
import { firstPictureStands } from '../../core/loading/firstPicture';
import { lazyPage } from '../../core/loading/lazyPage';
import { useBrand } from '../../core/look/brandDisplay';
import { lastSignOut, WHY_TEXT } from '../../core/session/signOutReasons';
import type { SignedIn } from '../../core/stores/authService';
import { Skeleton } from '../../core/ui/Skeleton';
import { brandLogoUrl } from '../../domain/app/brand';
import { MINUTE_MS } from '../../domain/base/time';
import { Ground } from '../Ground';
import './auth.css';
import { ResetForm } from './ResetForm';
import { type Auth, SignInForm } from './SignInForm';

export type { Auth } from './SignInForm';

const ForgotForm = lazyPage(
  async () => (await import('./ForgotForm')).ForgotForm,
  <Skeleton blocks={[50, 46]} />,
);

interface Props {
  auth: Auth;
  onLoggedIn(result: SignedIn): void;
  /** The person is done with the reset link. If it was used, `changed` names the account, if that is known. */
  onResetDone(changed?: string): void;
}

type Mode = 'login' | 'register' | 'forgot' | 'reset';

const TABS = [
  ['login', 'Sign in'],
  ['register', 'Create account'],
] as const;

const RECENT_MS = 15 * MINUTE_MS;

const resetToken = (): string => new URLSearchParams(location.search).get('reset') ?? '';

const dropQuery = (): void =>
  history.replaceState(history.state, '', location.pathname + location.hash);

const FORGETFUL =
  'This browser keeps nothing for Trovalo, so you have to sign in every time. Allow it to store site data, or leave the private window.';

/** Why somebody who was signed in is back at this screen, unless they signed out themselves. */
const recentSignOut = (): string | null => {
  if (!keepsAnything()) return FORGETFUL;
  const note = lastSignOut();
  if (!note || note.why === 'by-you' || Date.now() - note.at > RECENT_MS) return null;
  return `You were signed out because ${WHY_TEXT[note.why] ?? note.why}.`;
};

const changedPassword = (name?: string): string =>
  name
    ? `Password changed for ${name}. Sign in with the username ${name} and your new password.`
    : 'Password changed. You can sign in now.';

export function AuthScreen({ auth, onLoggedIn, onResetDone }: Props) {
  const brand = useBrand();
  const [mode, setMode] = useState<Mode>(() => (resetToken() ? 'reset' : 'login'));
  const [username, setUsername] = useState('');
  useEffect(firstPictureStands, []);
  const [status, setStatus] = useState<string>();
  const [signedOut] = useState(recentSignOut);
  const isEntrance = mode === 'login' || mode === 'register';

  const open = (next: Mode, news?: string): void => {
    setStatus(news);
    setMode(next);
  };
  const leaveReset = (news?: string, changed?: string): void => {
    dropQuery();
    open('login', news);
    onResetDone(changed);
  };

  return (
    <div class="auth">
      <Ground />
      <main class="auth-panel">
        <header class="auth-brand">
          <img src={brandLogoUrl(brand, 'i192')} alt="" width="72" height="72" />
          <h1>{brand.name}</h1>
          {isEntrance && <p class="muted">Football predictions with your crew</p>}
        </header>
        {isEntrance && signedOut && (
          <p class="auth-signed-out" role="status">
            {signedOut}
          </p>
        )}
        {isEntrance && (
          <div class="segments auth-tabs" data-mode={mode}>
            {TABS.map(([id, label]) => (
              <button
                key={id}
                type="button"
                class="seg-btn"
                aria-pressed={mode === id}
                onClick={() => open(id)}
              >
                {label}
              </button>
            ))}
          </div>
        )}
        {isEntrance && (
          <SignInForm
            auth={auth}
            mode={mode}
            username={username}
            onUsername={setUsername}
            status={status}
            onTry={() => setStatus(undefined)}
            onLoggedIn={onLoggedIn}
          />
        )}
        {mode === 'forgot' && <ForgotForm username={username} onBack={() => open('login')} />}
        {mode === 'reset' && (
          <ResetForm
            token={resetToken()}
            onDone={name => {
              if (name) setUsername(name);
              leaveReset(changedPassword(name), name);
            }}
          />
        )}
        <footer class="auth-foot">
          {isEntrance && (
            <p class="small muted">
              By continuing you accept the{' '}
              <a href="/terms.html" target="_blank" rel="noreferrer">
                Terms
              </a>{' '}
              and{' '}
              <a href="/privacy.html" target="_blank" rel="noreferrer">
                Privacy policy
              </a>
              .
            </p>
          )}
          {mode === 'login' && (
            <button type="button" class="link-btn" onClick={() => open('forgot')}>
              Forgot password?
            </button>
          )}
          {!isEntrance && (
            <button type="button" class="link-btn" onClick={() => leaveReset()}>
              Back to sign in
            </button>
          )}
        </footer>
      </main>
    </div>
  );
}
