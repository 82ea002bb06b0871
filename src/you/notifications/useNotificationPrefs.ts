import { useRef, useState } from 'preact/hooks';
import { isUnanswered } from '../../core/line/noAnswer';
import type { UsersRepository } from '../../core/stores/usersRepository';
import { unlessFull } from '../../domain/base/fullDisk';
import type { NotificationPrefs } from '../../domain/people/user';

type Field = keyof NotificationPrefs;

/** Null removes a field, which then has its default. */
type PrefsChange = { [Name in Field]?: NotificationPrefs[Name] | null };

/** The changes on their way, each an object of its own: a later change of the same field replaces it. */
type Pending = Readonly<Record<string, { value: unknown }>>;

/** What to say at each control whose last change was lost. */
export type Failures = { readonly [Name in Field]?: string };

const REASON_LENGTH = 80;
const NO_CONNECTION = 'no connection';

const reasonOf = (error: unknown): string => {
  if (isUnanswered(error)) return NO_CONNECTION;
  return ((error instanceof Error && error.message) || NO_CONNECTION).slice(0, REASON_LENGTH);
};

const valuesOf = (pending: Pending): NotificationPrefs =>
  Object.fromEntries(Object.entries(pending).map(([field, { value }]) => [field, value]));

/** A change shows at once. If it is refused, it is undone, but nothing that came after it. */
export const useNotificationPrefs = (
  stored: NotificationPrefs | undefined,
  name: string,
  { patchUser }: Pick<UsersRepository, 'patchUser'>,
) => {
  const [pending, setPending] = useState<Pending>({});
  const latest = useRef(pending);
  latest.current = pending;
  const [isSaved, setSaved] = useState(false);
  const [failures, setFailures] = useState<Failures>({});

  const save = async (change: PrefsChange): Promise<void> => {
    const changes = Object.entries(change).map(([field, value]) => [field, { value }] as const);
    const say = (lost: typeof changes, text?: string): void =>
      setFailures(now => ({ ...now, ...Object.fromEntries(lost.map(([field]) => [field, text])) }));
    say(changes);
    setSaved(false);
    setPending(now => ({ ...now, ...Object.fromEntries(changes) }));
    try {
      await patchUser(
        name,
        Object.fromEntries(changes.map(([field, { value }]) => [`notifPrefs/${field}`, value])),
      );
      setSaved(true);
    } catch (error) {
      const last = changes.filter(([field, ours]) => latest.current[field] === ours);
      say(last, unlessFull(error, `Could not save (${reasonOf(error)}). Try again.`));
    }
    setPending(now =>
      Object.fromEntries(
        Object.entries(now).filter(([, one]) => !changes.some(([, ours]) => ours === one)),
      ),
    );
  };

  return { prefs: { ...stored, ...valuesOf(pending) }, isSaved, failures, save };
};

export type SavePrefs = ReturnType<typeof useNotificationPrefs>['save'];
