import { useState } from 'preact/hooks';
import { freshImport } from '../../core/loading/staleGuard';
import { raiseRequest } from '../../core/page/requests';
import type { Services } from '../../core/services';
import type { SecureClaims } from '../../core/session/secureSession';
import { Skeleton } from '../../core/ui/Skeleton';
import { OPEN_CHECK_EVENT } from '../../domain/app/appEvents';
import { explainSecureResult } from './explainSecureResult';
import { Said, SettingCard } from './SettingCard';
import styles from './settings.module.css';
import { type LoadSecure, useSecureSignIn } from './useSecureSignIn';

const loadSecure: LoadSecure = () => freshImport(() => import('../../core/session/secureSession'));

const PERMISSIONS = [
  ['admin', 'admin'],
  ['photo', 'photo editor'],
  ['rivalry', 'rivalry editor'],
  ['moderator', 'room moderator'],
  ['gametester', 'game tester'],
] as const;

const permissionsOf = (claims: SecureClaims | null): string =>
  PERMISSIONS.filter(([claim]) => claims?.[claim])
    .map(([, label]) => label)
    .join(', ') || 'normal member';

interface Props {
  name: string;
  services: Pick<Services, 'repo'>;
  load?: LoadSecure;
}

/** The sign-in behind the sign-in: without it, no change can be saved. */
export function SecureSignInCard({ name, services, load = loadSecure }: Props) {
  const { state, isBusy, said, signIn, testSaving } = useSecureSignIn(name, services.repo, load);
  const [password, type] = useState('');
  if (!state) {
    return (
      <SettingCard>
        <Skeleton blocks={[254]} label="Checking the secure sign-in" />
      </SettingCard>
    );
  }
  const { who, last, claims } = state;
  return (
    <SettingCard title="Secure sign-in and saving">
      <p>
        Secure sign-in: <b>{who ? `🔒 on (${who})` : '🔓 off'}</b>
      </p>
      <p>{who ? `Permissions: ${permissionsOf(claims)}` : explainSecureResult(last)}</p>
      <form
        class={styles.form}
        onSubmit={async event => {
          event.preventDefault();
          if (await signIn(password)) type('');
        }}
      >
        <input
          type="password"
          class="input"
          autocomplete="current-password"
          aria-label="Your password"
          placeholder="Your password, to sign in securely"
          value={password}
          onInput={event => type(event.currentTarget.value)}
        />
        <button type="submit" class="btn small" disabled={isBusy || !password}>
          {who ? 'Refresh secure sign-in' : 'Sign in securely'}
        </button>
      </form>
      <div class={styles.row}>
        <button type="button" class="btn small" disabled={isBusy} onClick={testSaving}>
          Test saving
        </button>
        <button type="button" class="btn small" onClick={() => raiseRequest(OPEN_CHECK_EVENT)}>
          Run the system check
        </button>
      </div>
      <Said text={said} />
    </SettingCard>
  );
}
