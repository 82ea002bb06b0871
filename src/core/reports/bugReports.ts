import {
  type CleanReport,
  cleanReport,
  type ErrorReport,
  withFingerprint,
} from '../../domain/health/reports';
import { nativeApp } from '../device/nativeBridge';
import { BUILD_ID } from '../loading/buildId';
import { automaticBugs, installBugTrail, noteEvent, resetTrail, trail } from './bugTrail';
import { postReport } from './postReport';

/** Device and screen at the moment of a bug report. */
export interface BugContext {
  route?: string;
  online?: boolean;
  /** Such as "390x844@3". */
  screen?: string;
  app?: 'apk' | 'installed-web' | 'browser';
  clockSkewSec?: number;
  secureName?: string | null;
  lastSecure?: string;
  signedInAs?: string | null;
  text?: string;
}

const MOST_AUTOMATIC = 3;
const SHOWN_LINES = 8;
const LONGEST_TEXT = 500;

const attempt = <T>(read: () => T): T | undefined => {
  try {
    return read();
  } catch {
    return undefined;
  }
};

const appKind = (win: Window): BugContext['app'] => {
  if (nativeApp()) return 'apk';
  return win.matchMedia('(display-mode: standalone)').matches ? 'installed-web' : 'browser';
};

const visibleText = (win: Window): string => {
  const screen = win.document.querySelector<HTMLElement>('main, #root');
  // biome-ignore lint/performance/useDomNodeTextContent: hidden text is not what the person saw
  return (screen?.innerText ?? '').replace(/\s+/g, ' ').slice(0, LONGEST_TEXT);
};

const clockSkew = async (): Promise<number | undefined> => {
  try {
    const { clockOffset } = await import('../database/firebaseAdapter');
    return Math.round(clockOffset() / 1000);
  } catch {
    return undefined;
  }
};

const secureState = async (): Promise<Pick<BugContext, 'secureName' | 'lastSecure'>> => {
  try {
    const { lastSecureResult, secureClaims } = await import('../session/secureSession');
    const last = lastSecureResult();
    return {
      secureName: (await secureClaims())?.name ?? null,
      lastSecure: last ? `${last.ok ? 'ok' : 'FAILED'} ${last.step}/${last.code}` : 'none',
    };
  } catch {
    return { secureName: 'unknown' };
  }
};

interface CollectOptions {
  win?: Window;
  getName?(): string | null | undefined;
}

/** What cannot be read is left out. */
export const collect = async ({
  win = globalThis.window,
  getName,
}: CollectOptions = {}): Promise<BugContext> => ({
  route: attempt(() => win.location.hash) ?? '',
  online: attempt(() => win.navigator.onLine),
  screen: attempt(() => `${win.innerWidth}x${win.innerHeight}@${win.devicePixelRatio || 1}`),
  app: attempt(() => appKind(win)) ?? 'browser',
  text: attempt(() => visibleText(win)),
  signedInAs: attempt(() => getName?.()),
  clockSkewSec: await clockSkew(),
  ...(await secureState()),
});

export const ctxString = (context: BugContext, lines: readonly string[] = trail()): string =>
  [
    `route=${context.route ?? ''}`,
    ` app=${context.app}`,
    ` screen=${context.screen}`,
    ` online=${context.online}`,
    ` clockSkew=${context.clockSkewSec ?? '?'}s`,
    ` secure=${context.secureName ?? 'NONE'}`,
    ` last=${context.lastSecure ?? '?'}`,
    ` as=${context.signedInAs ?? '?'}`,
    ` | trail: ${lines.slice(-SHOWN_LINES).join(' ; ')}`,
    ` | screen text: ${context.text ?? ''}`,
  ].join('');

interface BugInput {
  note?: string;
  reason?: string;
  user?: string;
}

interface BuildInput extends BugInput {
  build?: string;
  ua?: string;
  ctx: BugContext;
}

const firstLine = (text: string): string => text.trim().split('\n', 1)[0] ?? '';

export const buildBug = ({
  note = '',
  reason = '',
  user = '',
  build = BUILD_ID,
  ua = globalThis.navigator?.userAgent,
  ctx,
}: BuildInput): CleanReport => {
  const headline = firstLine(note) || firstLine(reason) || 'Bug report';
  return cleanReport({
    kind: 'bug',
    message: reason ? `[${reason}] ${headline}` : headline,
    page: ctx.route,
    build,
    ua,
    user,
    note,
    ctx: ctxString(ctx),
  });
};

export const postBugReport = postReport;

interface SendOptions {
  send?(report: ErrorReport): Promise<boolean>;
  win?: Window;
}

/** Returns whether the server accepted the report. */
export const sendBug = async (
  input: BugInput,
  { send = postBugReport, win }: SendOptions = {},
): Promise<boolean> => {
  try {
    const ctx = await collect({ win, getName: () => input.user });
    return await send(withFingerprint(buildBug({ ...input, ctx })));
  } catch {
    return false;
  }
};

/** Reports a failure automatically, once for each reason and key. Returns whether it did. */
export const autoBug = async (
  reason: string,
  { key = '', ...input }: Omit<BugInput, 'reason'> & { key?: string } = {},
  options?: SendOptions,
): Promise<boolean> => {
  const bug = `${reason}|${key}`;
  if (automaticBugs.size >= MOST_AUTOMATIC || automaticBugs.has(bug)) return false;
  automaticBugs.add(bug);
  await sendBug({ ...input, reason }, options);
  return true;
};

export const bugReportModule = {
  autoBug,
  buildBug,
  collect,
  ctxString,
  installBugTrail,
  noteEvent,
  resetTrail,
  sendBug,
  trail,
};
