import { autoBug } from '../../../core/reports/bugReports';
import type { Services } from '../../../core/services';
import { type RoomControl, roomCooldown } from '../../../domain/rooms/roomWindow';
import { classifyChatSendError } from './classifyChatSendError';
import { secureSignInName } from './secureSignInName';

interface Message {
  user: string;
  matchId: number | string;
  text: string;
  control: RoomControl;
  /** When this page last sent one, in ms; 0 for never. */
  lastSent: number;
}

/** Refusals of the text itself: they need no further explanation. */
const ABOUT_THE_TEXT = /^(?:Write something first|Links are not allowed)/;

const MOST_NOTE = 200;

const tooSoon = ({ control, lastSent }: Message): string | null => {
  if (Date.now() - lastSent >= roomCooldown(control)) return null;
  return control.slow
    ? `Slow mode is on: one message every ${control.slow} seconds.`
    : 'Slow down a little 🙂';
};

/** Sends a message. Answers the sentence that says why it could not be sent, or null. */
export const sendChatMessage = async (
  room: Pick<Services['room'], 'send'>,
  message: Message,
): Promise<string | null> => {
  const refusal = tooSoon(message);
  if (refusal) return refusal;
  const { user, matchId, text } = message;
  try {
    await room.send(user, matchId, text);
    return null;
  } catch (error) {
    const failure = (error ?? {}) as { code?: unknown; message?: unknown };
    const code = String(failure.code ?? '');
    const reason = String(failure.message ?? '');
    if (ABOUT_THE_TEXT.test(reason)) return reason;
    const secureName = await secureSignInName();
    const online = globalThis.navigator?.onLine !== false;
    const why = { code, message: reason, online, secureName, sessionName: user };
    const { kind, text: sentence } = classifyChatSendError(why);
    const who = secureName === undefined ? '?' : (secureName ?? 'NONE');
    const note = `${code} ${reason} secureName=${who}`.slice(0, MOST_NOTE);
    autoBug(`chat-not-saved-${kind}`, { user, key: String(matchId), note }).catch(() => {});
    return sentence;
  }
};
