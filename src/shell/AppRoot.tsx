import { useEffect, useLayoutEffect, useReducer, useState } from 'preact/hooks';
import { savedUserName } from '../core/device/currentUser';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { lazyPage } from '../core/loading/lazyPage';
import { loadExtra } from '../core/loading/loadExtra';
import { freshImport, startAnew } from '../core/loading/staleGuard';
import { applyTheme, loadTheme } from '../core/look/theme';
import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { OWNER_NAME } from '../domain/people/owner';
import type { Auth } from './auth/AuthScreen';
import { FrameSkeleton } from './FrameSkeleton';
import { Booting, MaintenanceCard, OfflineCard } from './RootCards';
import type { SignedIn } from './SignedIn';
import { secureSession } from './secure';
import { useAppControls } from './useAppControls';
import { useSavedSignIn } from './useSavedSignIn';

interface Props {
  /** The stores arrive after the first paint. */
  services(): Promise<Services>;
}

/**
 * For the first picture. Some browsers never ask again for a file that didn't arrive, and there is nothing yet that a
 * new start would lose.
 */
const orStartAnew = async <T,>(file: Promise<T>): Promise<T> => {
  try {
    return await file;
  } catch (error) {
    await startAnew();
    throw error;
  }
};

const AuthScreen = lazyPage(
  async () => (await orStartAnew(import('./auth/AuthScreen'))).AuthScreen,
  <Booting />,
);

const loadSignedIn = () => freshImport(() => import('./signedInApp'));

/** What a signed-in person gets. Once it is loaded, it is drawn in the very next frame. */
let app: { SignedIn: typeof SignedIn; services: Services } | undefined;

const loadApp = async (services: Props['services']): Promise<void> => {
  const [module, ready] = await Promise.all([orStartAnew(loadSignedIn()), services()]);
  await module.prepareShell();
  app = { SignedIn: module.SignedIn, services: ready };
};

const hasResetLink = (): boolean => new URLSearchParams(location.search).has('reset');

/** Fetches what the first picture needs, including the matches that this device remembers. */
export const prepareRoot = (services: Props['services']): Promise<unknown> =>
  savedUserName() && !hasResetLink()
    ? Promise.all([loadApp(services), window.entriesAhead])
    : AuthScreen.preload();

/**
 * The app is fetched while somebody types their name, so that it is there as soon as they are in. All at once: over a
 * long distance, one file after another would take longer than the typing.
 */
const usePreparedApp = (): void => {
  useEffect(() => {
    if (savedUserName()) return;
    const needed = [
      secureSession,
      loadSignedIn,
      () => import('../core/stores/authService'),
      () => import('../core/session/sessionClient'),
    ];
    void afterFirstPicture().then(async () => {
      await Promise.allSettled(needed.map(load => load()));
      await loadExtra(() => import('./mainPages'));
    });
  }, []);
};

/** Finds out who is signed in here, and shows that person what belongs to them: the app, or the way in. */
export function AppRoot({ services }: Props) {
  const saved = useSavedSignIn(services);
  const { root, signIn, signOut, changeUser, signedOut } = saved;
  const [retries, countRetry] = useReducer<number, void>(count => count + 1, 0);
  const controls = useAppControls(services, retries);
  const [isReset, setReset] = useState(hasResetLink);
  useLayoutEffect(() => applyTheme(loadTheme()), []);
  usePreparedApp();

  // A new start would lose the new password that somebody is typing.
  const needsApp = root.state === 'in' && !isReset && !app;
  const { error: failure } = useLoaded(needsApp && (() => loadApp(services)), [retries]);
  const retry = (): void => {
    countRetry();
    saved.recheck();
  };
  /** A new password ends the account's sign-ins, and so the one here. */
  const leaveReset = (changed?: string): void => {
    setReset(false);
    if (root.state === 'in' && root.name === changed) signOut(changed);
  };

  const loadAuth = async (): Promise<Auth> => {
    await signedOut();
    return (await services()).auth;
  };

  if (root.state === 'booting') return <Booting />;
  if (root.state === 'offline') return <OfflineCard onRetry={retry} />;
  if (root.state !== 'in' || isReset) {
    return (
      <FeatureBoundary name="Sign-in">
        <AuthScreen
          auth={{
            login: async person => (await loadAuth()).login(person),
            register: async person => (await loadAuth()).register(person),
          }}
          onLoggedIn={({ name, user }) => signIn(name, user)}
          onResetDone={leaveReset}
        />
      </FeatureBoundary>
    );
  }
  const { name, user } = root;
  if (controls?.maintenance.on && name !== OWNER_NAME) {
    return <MaintenanceCard text={controls.maintenance.text} />;
  }
  if (!app) return failure ? <OfflineCard onRetry={retry} /> : <FrameSkeleton />;
  return (
    <FeatureBoundary name="Trovalo" resetKey={name}>
      <app.SignedIn
        key={name}
        services={app.services}
        name={name}
        user={user}
        controls={controls}
        changeUser={changeUser}
        onRefused={saved.onRefused}
        onSignOut={() => signOut(name)}
      />
    </FeatureBoundary>
  );
}
