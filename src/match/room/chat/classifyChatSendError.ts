import { unlessFull, whyFull } from '../../../domain/base/fullDisk';
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';

const NO_LINE = /did not answer|network|offline|unavailable|failed to fetch|timeout|timed out/i;

interface Failure {
  code?: string;
  message?: string;
  online?: boolean;
  /** Who is signed in securely: null for nobody, undefined when that can't be told. */
  secureName?: string | null;
  /** Whom the page shows as signed in. */
  sessionName?: string;
}

export interface ChatSendError {
  kind: 'network' | 'signin' | 'wrongname' | 'refused' | 'other';
  /** To be shown to the person who wrote the message. */
  text: string;
}

/** Why a message could not be saved, and what can be done about it. */
export const classifyChatSendError = (failure: Failure): ChatSendError => {
  const { code = '', message = '', online = true, secureName, sessionName = '' } = failure;
  if (!isPermissionDenied({ code, message })) {
    const words = `${code} ${message}`;
    return !whyFull(words) && (!online || NO_LINE.test(words))
      ? {
          kind: 'network',
          text: 'No connection right now, so your message was not confirmed. It stays in the box. It may still arrive when you are back online, so look at the chat before you send it again.',
        }
      : {
          kind: 'other',
          text: unlessFull(words, 'Could not send your message. Try again in a moment.'),
        };
  }
  if (secureName === null) {
    return {
      kind: 'signin',
      text: 'Your secure sign-in has ended, so the room cannot accept your message. Log out in Settings, log in again, then send it.',
    };
  }
  if (secureName !== undefined && sessionName && secureName !== sessionName) {
    return {
      kind: 'wrongname',
      text: `You are signed in securely as "${secureName}" but the app shows "${sessionName}". Log out in Settings and log in again.`,
    };
  }
  return {
    kind: 'refused',
    text: 'The room refused your message. It may have just closed, or a moderator muted you. If neither is true, this was sent to the team automatically.',
  };
};
