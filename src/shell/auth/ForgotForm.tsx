import { useState } from 'preact/hooks';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { OWNER_NAME } from '../../domain/people/owner';
import { AuthField } from './AuthField';
import { AuthForm, SubmitButton } from './AuthForm';
import { type MailAnswer, postMail } from './mail';
import { useRequest } from './useRequest';

/** A link by e-mail, or else the owner's help. */
export function ForgotForm({ username, onBack }: { username: string; onBack(): void }) {
  useBackCloses(onBack);
  const [email, setEmail] = useState('');
  const [name, setName] = useState(username);
  const [answer, setAnswer] = useState<MailAnswer & { of: 'link' | 'help' }>();
  const [wantsHelp, setWantsHelp] = useState(false);
  const { isBusy, run } = useRequest();

  const askForLink = async (): Promise<void> => {
    setAnswer(undefined);
    const reply = await postMail({ action: 'reset-request', email });
    setAnswer({ ...reply, of: 'link' });
    if (reply.ok) setWantsHelp(true);
  };
  const askForHelp = async (): Promise<void> => {
    setAnswer(undefined);
    setAnswer({ ...(await postMail({ action: 'reset-help', username: name })), of: 'help' });
  };
  const errorOf = (part: 'link' | 'help'): string | undefined =>
    answer?.of === part && !answer.ok ? answer.error : undefined;
  const messageOf = (part: 'link' | 'help'): string | undefined =>
    answer?.of === part && answer.ok ? answer.message : undefined;

  return (
    <>
      <AuthForm onSubmit={() => void run(askForLink)}>
        <p>Enter your e-mail and we send you a reset link.</p>
        <AuthField
          label="Email"
          name="email"
          type="email"
          autocomplete="email"
          value={email}
          onType={setEmail}
          error={errorOf('link')}
        />
        <SubmitButton isBusy={isBusy} label="Send reset link" />
        <p class="auth-status" role="status">
          {messageOf('link')}
        </p>
      </AuthForm>
      {wantsHelp ? (
        <AuthForm class="auth-help" onSubmit={() => name.trim() && void run(askForHelp)}>
          <p>
            Nothing arrived? Type your user name and {OWNER_NAME} gets a message on his phone. He
            sends you a reset link or a temporary password.
          </p>
          <AuthField
            label="Your user name"
            name="username"
            autocomplete="username"
            value={name}
            onType={setName}
            error={errorOf('help')}
          />
          <button type="submit" class="btn wide" disabled={isBusy || !name.trim()}>
            Ask {OWNER_NAME} to help
          </button>
          <p class="auth-status" role="status">
            {messageOf('help')}
          </p>
        </AuthForm>
      ) : (
        <button type="button" class="link-btn" onClick={() => setWantsHelp(true)}>
          No e-mail, or it never arrives? Ask {OWNER_NAME} to help
        </button>
      )}
    </>
  );
}
