import { useState } from 'preact/hooks';
import { askOnce } from '../../core/session/askSurely';
import { failureOf } from '../../core/session/server';
import { isTemporaryPassword, TEMPORARY_TOO_SHORT } from '../../domain/people/temporaryPassword';
import type { Say } from '../ui/useAnswer';

type AdminPasswordRequest =
  { action: 'reset-link'; username: string } | { username: string; password: string };

interface AdminPasswordReply {
  /** The one-time link. */
  link?: string;
  /** Whether a phone got it, after a link and after a temporary password. */
  sent?: boolean;
  notified?: boolean;
}

export interface ResetLink {
  name: string;
  url: string;
}

/** The server tries the person's phones before it answers. */
const TIMEOUT_MS = 25_000;
const ON_A_PHONE = /Android|iPhone|iPad/;

const linkStatus = (name: string, { sent }: AdminPasswordReply): string =>
  sent
    ? `A one-time link was sent to ${name}'s phone. They tap it and choose their own password. You can also copy the link below and send it yourself.`
    : `${name} has no phone with notifications on, so nothing was sent. Copy the link below and send it to them in a chat, or type a temporary password instead.`;

const passwordStatus = (name: string, { notified }: AdminPasswordReply): string =>
  `${name}'s password is now the temporary one you typed. The old password no longer works. ${
    notified
      ? 'Their phone got a notification: tapping it lets them choose their own password (the temporary one is never shown in a notification).'
      : 'They have no phone with notifications, so tell them the temporary password yourself.'
  }`;

/** Lets people who lost their password back in. */
export const usePasswordHelp = (say: Say) => {
  const [link, showLink] = useState<ResetLink | null>(null);

  const callAdminPasswordApi = async (
    request: AdminPasswordRequest,
  ): Promise<AdminPasswordReply | null> => {
    say('');
    showLink(null);
    const answer = await askOnce('/api/admin-password', { body: request, timeoutMs: TIMEOUT_MS });
    if (!answer.ok || answer.body?.ok !== true) {
      say(failureOf(answer), 'bad');
      return null;
    }
    const reply: AdminPasswordReply = answer.body;
    if (reply.link) showLink({ name: request.username, url: reply.link });
    return reply;
  };

  const sendResetLink = async (name: string): Promise<void> => {
    const reply = await callAdminPasswordApi({ action: 'reset-link', username: name });
    if (reply) say(linkStatus(name, reply), reply.sent ? 'good' : 'open');
  };

  /** Returns whether it was set. */
  const setTemporaryPassword = async (name: string, typed: string): Promise<boolean> => {
    if (!isTemporaryPassword(typed)) {
      say(TEMPORARY_TOO_SHORT, 'bad');
      return false;
    }
    const reply = await callAdminPasswordApi({ username: name, password: typed.trim() });
    if (reply) say(passwordStatus(name, reply));
    return reply !== null;
  };

  const shareResetLink = async (field: HTMLInputElement | null): Promise<void> => {
    if (!link) return;
    if (ON_A_PHONE.test(navigator.userAgent) && navigator.share) {
      try {
        return await navigator.share({ text: link.url });
      } catch {
        // Somebody who closes the share sheet may want to paste it instead.
      }
    }
    try {
      await navigator.clipboard.writeText(link.url);
      say(
        `The link for ${link.name} is copied. Paste it into a chat with them. It works once, for one hour.`,
      );
    } catch {
      field?.select();
      say('Select the link above and copy it by hand.', 'open');
    }
  };

  return {
    link,
    forgetLink: () => showLink(null),
    sendResetLink,
    setTemporaryPassword,
    shareResetLink,
  };
};
