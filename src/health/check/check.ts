import type { Services } from '../../core/services';

/** What a verdict means: works · broken · works, but … · to be tried by hand · not for this person. */
export const CHECK_STATUSES = ['pass', 'fail', 'warn', 'manual', 'skip'] as const;
export type CheckStatus = (typeof CHECK_STATUSES)[number];

/** What a check found. */
export interface CheckAnswer {
  status: CheckStatus;
  /** What was seen, in a few words. */
  detail?: string;
  /** What to do about it, if the check's own advice doesn't fit. */
  fix?: string;
  /** Data URL of a picture or sound that was saved. */
  preview?: string;
}

type SecureSession = Pick<
  typeof import('../../core/session/secureSession'),
  'secureSessionName' | 'secureClaims' | 'getIdToken'
>;

/** The parts of the app that a check may use. One that proves a rule of the code needs none of them. */
export interface CheckContext {
  name: string;
  isAdmin: boolean;
  /** The person's helper roles; the owner has none. */
  roles: readonly string[];
  services: Services;
  secure(): Promise<SecureSession>;
  fetch: typeof fetch;
  window: Window & typeof globalThis;
  document: Document;
  /** Stand-ins for the app's own cache and tools. */
  cache?: Pick<typeof import('../../core/pictures/blobCache')['blobCache'], 'get' | 'put'>;
  imageToWebp?(file: File): Promise<string>;
  imageToFrame?(file: File, width: number, height: number): Promise<string>;
  decodeAudio?(file: File): Promise<{ mono: Float32Array; rate: number }>;
  buildIcons?(logo: string, background: string): Promise<Readonly<Record<string, string>>>;
}

/** Sends a file that the person chooses, in the same way as the editors send theirs. */
export interface CheckAction {
  label: string;
  /** As in a file input, such as "image/*". */
  accept: string;
  run(ctx: CheckContext, file: File): Promise<CheckAnswer>;
}

export interface SystemCheckDef {
  id: string;
  /** The section in which it is shown. */
  group: string;
  /** What works if it passes. */
  label: string;
  /** What to do if it doesn't. */
  fix?: string;
  /** Whom it is for; everybody when missing. */
  when?(ctx: CheckContext): boolean;
  /** What to tell people whom it isn't for. */
  skipWhy?: string;
  /** Sends a request early whose answer `run` is going to need. */
  askEarly?(ctx: CheckContext): void;
  /** May throw: that counts as a failure, in the error's words. */
  run(ctx: CheckContext): CheckAnswer | Promise<CheckAnswer>;
  action?: CheckAction;
}

export interface CheckResult {
  id: string;
  group: string;
  label: string;
  status: CheckStatus;
  detail: string;
  /** Empty unless something is wrong. */
  fix: string;
}
