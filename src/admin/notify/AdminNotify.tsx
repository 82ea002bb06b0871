/*
 * Lets an admin write a push message, choose who gets it and send it, or send a sample alert. The
 * form lives in one kept message object that the fields change through a single function, and the
 * person picker hands its loaded accounts back so that the typed name can be resolved here.
 * Sending to everybody passes through a question first; the other audiences send at once. Both
 * kinds of sending share one function that sets the busy state and turns the outcome into the text
 * in the dock.
 */
import { useRef, useState } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import type { PageProps } from '../../core/pageProps';
import { ActionButton } from '../../core/ui/ActionButton';
import { AskFirst } from '../../core/ui/AskFirst';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import { type Answer, useAnswer } from '../ui/useAnswer';
import styles from './AdminNotify.module.css';
import { PersonPicker } from './PersonPicker';
import { PictureField, type Upload } from './PictureField';
import {
  type Audience,
  type Environment,
  fetchPeople,
  type Message,
  type PushPerson,
  type SendOutcome,
  type SendPushRequest,
  sendPush,
  sentText,
} from './pushApi';

/** What a tap opens. */
const PAGES = [
  ['/#/notifications', 'Just show the message (Notifications page)'],
  ['/', 'Home'],
  ['/#/predict', 'Predict'],
  ['/#/rooms', 'Match rooms'],
  ['/#/fixtures', 'Fixtures'],
  ['/#/history', 'My history'],
  ['/#/clubs', 'Clubs'],
] as const;

const AUDIENCES: readonly (readonly [Audience, string])[] = [
  ['me', 'Only me (test)'],
  ['user', 'One person'],
  ['all', 'Everybody'],
];

const EMPTY: Message = {
  title: '',
  body: '',
  image: '',
  url: PAGES[0][0],
  audience: 'me',
  name: '',
};
const MAX_TITLE = 80;
const MAX_BODY = 200;

/**
 * The upload code is imported when the first picture is uploaded, so opening the page doesn't load
 * it.
 */
const uploadPhoto: Upload = async (file, kind) =>
  (await import('../../photos/bigUpload')).uploadBigFile(file, kind);

/**
 * Only the second name is trimmed, so what was typed must be passed there: "yara " then matches
 * the account "Yara".
 */
const isSameName = (a: string, b: string): boolean => a.toLowerCase() === b.trim().toLowerCase();

interface Props extends Partial<PageProps> {
  upload?: Upload;
  environment?: Environment;
}

/** Messages from the owner to people's phones. */
export default function AdminNotify({ upload = uploadPhoto, environment }: Props) {
  const [message, write] = useKept('notification', EMPTY);
  const [people, meet] = useState<readonly PushPerson[]>([]);
  const [isAsking, ask] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const [answer, sayShortly] = useAnswer();
  // What became of a message stays until the next one is begun.
  const [result, showResult] = useState<Answer | null>(null);
  /** A message whose answer got lost keeps its id, so that nobody gets it twice. */
  const lost = useRef<{ id: number; text: string }>(undefined);

  // Any edit takes away the last result, which described the earlier message. The update merges
  // into the newest state, so two quick changes to different fields both survive.
  const change = (news: Partial<Message>): void => {
    showResult(null);
    write(now => ({ ...now, ...news }));
  };
  // The dock prefers the lasting result over the short answer, so the result must go first or it
  // would cover the new text.
  const say: typeof sayShortly = (text, tone) => {
    showResult(null);
    sayShortly(text, tone);
  };
  // Null for the other audiences, and also until the picker has loaded the accounts and passed
  // them up through meet.
  const picked =
    (message.audience === 'user' && people.find(({ name }) => isSameName(name, message.name))) ||
    null;

  const send = async (request: SendPushRequest): Promise<SendOutcome> => {
    setBusy(true);
    // Clears the previous result, so that it doesn't stand in the dock while this request runs.
    say('');
    const outcome = await sendPush(request, environment);
    setBusy(false);
    showResult(
      outcome.ok
        ? {
            text: sentText(outcome.reply, { ...message, name: picked?.name ?? message.name }),
            tone: outcome.reply.sent ? 'good' : 'open',
          }
        : { text: outcome.error || 'Could not send.', tone: 'bad' },
    );
    return outcome;
  };

  const sendMessage = async (): Promise<void> => {
    // The account's own spelling replaces what was typed: "yara " goes out as "Yara". Without a
    // match the typed name is sent as it is.
    const sent: Message = { ...message, name: picked?.name ?? message.name };
    const text = JSON.stringify(sent);
    // An unchanged message whose answer got lost goes out again under its old id. Say the first
    // try got id 1000 and no answer: the same text is retried with 1000, but after one changed
    // letter the texts differ and the clock gives a new id.
    const id = lost.current?.text === text ? lost.current.id : Date.now();
    const outcome = await send({ kind: 'custom', ...sent, id });
    // Status 0 counts as lost, because the message may have gone out. After a success or a refusal
    // that did arrive, the id is dropped and the next try gets a fresh one.
    lost.current = !outcome.ok && outcome.isLost ? { id, text } : undefined;
    // After a test, the message is still to be sent.
    const isDone = outcome.ok && (outcome.reply.sent || sent.audience === 'user');
    // A message to one person is finished even if it reached no phone, since it is saved in their
    // Notifications list. One to everybody that reached no phone stays in the form.
    if (isDone && sent.audience !== 'me') {
      // Here message is the value from the render in which sending began. If the form was edited
      // while the request ran, the texts differ and the newer text is kept.
      write(now => (JSON.stringify(now) === JSON.stringify(message) ? EMPTY : now));
    }
    // The question closes after a failure too; the result then shows in the dock, and the send
    // button returns for another try.
    ask(false);
  };

  return (
    <div class={styles.page}>
      <header class="page-head">
        <h1>🔔 Notifications</h1>
        <p>Send a message to phones that have notifications on. Always test on "Only me" first.</p>
      </header>
      <section class={`card ${tools.card} ${styles.form}`} aria-label="Message">
        <label class="field">
          Title
          <input
            class="input"
            dir="auto"
            maxLength={MAX_TITLE}
            value={message.title}
            onInput={event => change({ title: event.currentTarget.value })}
          />
        </label>
        <label class="field">
          <span class={styles.counted}>
            Message
            <span class="numbers" aria-hidden="true">
              {message.body.length}/{MAX_BODY}
            </span>
          </span>
          <textarea
            class="input"
            dir="auto"
            rows={3}
            maxLength={MAX_BODY}
            value={message.body}
            onInput={event => change({ body: event.currentTarget.value })}
          />
        </label>
        <PictureField
          image={message.image}
          onChange={image => change({ image })}
          {...{ upload, say }}
        />
        <label class="field">
          Opens
          <select
            class="input"
            value={message.url}
            onChange={event => change({ url: event.currentTarget.value })}
          >
            {PAGES.map(([url, label]) => (
              <option key={url} value={url}>
                {label}
              </option>
            ))}
          </select>
        </label>
        <fieldset class={styles.audience} aria-label="Send to">
          <legend>Send to</legend>
          {AUDIENCES.map(([id, label]) => (
            <button
              key={id}
              type="button"
              class="chip-btn"
              aria-pressed={message.audience === id}
              onClick={() => {
                // An open question belongs to the audience "all". It is withdrawn here, so that
                // its yes button can't send to an audience chosen afterwards.
                ask(false);
                change({ audience: id });
              }}
            >
              {label}
            </button>
          ))}
        </fieldset>
        {message.audience === 'user' && (
          <PersonPicker
            value={message.name}
            onChange={name => change({ name })}
            load={() => fetchPeople(environment)}
            picked={picked}
            onPeople={meet}
          />
        )}
        <ActionButton disabled={isBusy} onAct={() => send({ kind: 'sample' })}>
          Send me a sample prediction alert
        </ActionButton>
      </section>
      <Dock answer={result ?? answer}>
        {isAsking ? (
          <AskFirst
            question="Send this to EVERYBODY who has notifications on?"
            yes="Send to everybody"
            onYes={sendMessage}
            onNo={() => ask(false)}
          />
        ) : (
          <ActionButton
            class="btn primary"
            disabled={isBusy}
            onAct={async () => {
              // This only opens the question; sendMessage then runs from its yes button.
              if (message.audience === 'all') ask(true);
              else await sendMessage();
            }}
          >
            {isBusy ? 'Sending…' : 'Send notification'}
          </ActionButton>
        )}
      </Dock>
    </div>
  );
}
