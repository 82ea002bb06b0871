import { useState } from 'preact/hooks';
import { useReconnect } from '../../core/line/line';
import type { UsersRepository } from '../../core/stores/usersRepository';
import type { NotificationPrefs } from '../../domain/people/user';

/** Null removes a field, which then means its default. */
export type PrefsChange = { [Field in keyof NotificationPrefs]?: NotificationPrefs[Field] | null };

/** Each change that is on its way, as an object of its own: a later one of the same field replaces it. */
type Pending = Readonly<Record<string, { value: unknown }>>;

const REASON_LENGTH = 80;

const reasonOf = (error: unknown): string =>
  ((error instanceof Error && error.message) || 'no connection').slice(0, REASON_LENGTH);

const valuesOf = (pending: Pending): NotificationPrefs =>
  Object.fromEntries(Object.entries(pending).map(([field, { value }]) => [field, value]));

/** A change shows at once. One that is refused takes back itself, and nothing that came after it. */
export const useNotificationPrefs = (
  stored: NotificationPrefs | undefined,
  name: string,
  { patchUser }: Pick<UsersRepository, 'patchUser'>,
) => {
  const [pending, setPending] = useState<Pending>({});
  const [notice, say] = useState<{ saved: boolean; text: string } | null>(null);
  // What waited for the line is stored by now.
  useReconnect(() => say(null));

  const save = async (change: PrefsChange): Promise<void> => {
    const changes = Object.entries(change).map(([field, value]) => [field, { value }] as const);
    const settle = (): void =>
      setPending(now =>
        Object.fromEntries(
          Object.entries(now).filter(([, one]) => !changes.some(([, ours]) => ours === one)),
        ),
      );
    say(null);
    setPending(now => ({ ...now, ...Object.fromEntries(changes) }));
    try {
      const fields = changes.map(([field, { value }]) => [`notifPrefs/${field}`, value]);
      await patchUser(name, Object.fromEntries(fields));
      say({ saved: true, text: '✓ Saved' });
    } catch (error) {
      say({ saved: false, text: `Could not save (${reasonOf(error)}). Try again.` });
    }
    settle();
  };

  return { prefs: { ...stored, ...valuesOf(pending) }, notice, save };
};

export type SavePrefs = ReturnType<typeof useNotificationPrefs>['save'];
