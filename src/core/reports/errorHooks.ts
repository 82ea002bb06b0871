import { loadExtra } from '../loading/loadExtra';

interface Context {
  page?: string;
  user?: string | null;
}

/** Reports a failure. The rules for that are loaded in the first quiet moment, or with the first failure. */
export const tellFailure = async (error: unknown, context: Context): Promise<void> => {
  const reports = await loadExtra(() => import('./errorReports'));
  reports?.reportError(error, context);
};

/** Reports uncaught errors, under the name that `getName` returns. */
export const installErrorHooks = (win: Window, getName: () => string | null): void => {
  const tell = (error: unknown): void =>
    void tellFailure(error, { page: win.location.hash, user: getName() });
  win.addEventListener('error', event => tell(event.error ?? event.message));
  win.addEventListener('unhandledrejection', event => tell(event.reason));
};
