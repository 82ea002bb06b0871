import { useState } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import { useLoaded } from '../../core/page/useLoaded';
import { Skeleton } from '../../core/ui/Skeleton';
import { Toggle } from '../notifications/Toggle';
import { callMailApi, EMAIL_TOPICS, type EmailPrefs, type MailReply } from './callMailApi';
import { Said, SettingCard } from './SettingCard';
import styles from './settings.module.css';
import { useEmailTopics } from './useEmailTopics';

const fetchPrefs = async (): Promise<MailReply> => {
  const reply = await callMailApi({ action: 'prefs-get' });
  if (!reply.ok) throw new Error(reply.error);
  return reply;
};

function Topics({ stored, say }: { stored: EmailPrefs; say(text?: string): void }) {
  const { prefs, toggle } = useEmailTopics(stored, say);
  return (
    <div>
      {EMAIL_TOPICS.map(({ id, label, help }) => (
        <Toggle key={id} label={label} hint={help} isOn={prefs[id]} onToggle={() => toggle(id)} />
      ))}
    </div>
  );
}

/** Where e-mails go, and which ones. */
export function EmailCard({ name, isAdmin }: { name: string; isAdmin: boolean }) {
  const { value, error, isLoading, set } = useLoaded(fetchPrefs, []);
  const [address, type] = useKept(`new e-mail of ${name}`, '');
  const [said, say] = useState<string>();

  const change = async (): Promise<void> => {
    say('Saving…');
    const {
      ok,
      email,
      error: refusal,
    } = await callMailApi({ action: 'email-set', email: address });
    if (ok) {
      set({ ...value, ok, email });
      type(now => (now === address ? '' : now));
    }
    say(ok ? 'E-mail changed.' : refusal);
  };
  const test = async (): Promise<void> => {
    say('Sending…');
    const { ok, to, error: refusal } = await callMailApi({ action: 'test' });
    say(ok ? `Test e-mail sent to ${to}.` : refusal);
  };

  return (
    <SettingCard
      title="E-mail"
      text={`${value?.email ? `Sent to ${value.email}. ` : ''}Password resets always arrive by e-mail. Choose what else you want:`}
    >
      {value?.prefs && <Topics stored={value.prefs} say={say} />}
      {isLoading && !value && <Skeleton blocks={[48, 48, 48]} label="Loading your e-mail topics" />}
      <form
        class={styles.form}
        onSubmit={event => {
          event.preventDefault();
          void change();
        }}
      >
        <label class="field">
          New e-mail address
          <input
            type="email"
            class="input"
            autocomplete="email"
            value={address}
            onInput={event => {
              const { value } = event.currentTarget;
              type(() => value);
            }}
          />
        </label>
        <button type="submit" class="btn small" disabled={!address.includes('@')}>
          Change e-mail
        </button>
      </form>
      {isAdmin && (
        <button type="button" class="btn small" onClick={test}>
          Send me a test e-mail
        </button>
      )}
      <Said text={said ?? (error as Error | undefined)?.message} />
    </SettingCard>
  );
}
