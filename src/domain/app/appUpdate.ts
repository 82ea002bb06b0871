import { isRecord } from '../base/isRecord';
import { isSecureLink } from '../base/links';

/** A newer build of the Android app, ready to download. */
export interface AppUpdate {
  code: number;
  name: string;
  url: string;
  notes: string;
}

/** 2026-01-01 00:00 UTC, in seconds: build numbers count the minutes since then. */
export const BUILD_EPOCH = 1_767_225_600;

/** Sites whose downloads ask people to sign in. */
const SIGN_IN_DOWNLOADS: readonly string[] = ['github.com', 'githubusercontent.com'];

export const buildMinutes = (time: number): number =>
  Math.max(1, Math.floor((time / 1000 - BUILD_EPOCH) / 60));

/** What to offer to somebody with this build installed; null if there is nothing newer, or no safe link to it. */
export const parseAppUpdate = (installed: unknown, announced: unknown): AppUpdate | null => {
  const build = Number.parseInt(String(installed), 10);
  if (!(build >= 1) || !isRecord(announced)) return null;
  const code = Number(announced.code);
  const { url } = announced;
  if (!Number.isFinite(code) || code <= build || !isSecureLink(url) || /\s/.test(url)) return null;
  return {
    code,
    name: String(announced.name || `build ${code}`).slice(0, 40),
    url,
    notes: String(announced.notes ?? '').slice(0, 200),
  };
};

/** Whether players can download from this address without an account there. */
export const isPublicDownloadLink = (
  address: unknown,
  signInDomains: readonly string[] = SIGN_IN_DOWNLOADS,
): boolean => {
  if (!isSecureLink(address)) return false;
  try {
    const { hostname } = new URL(address);
    return !signInDomains.some(domain => hostname === domain || hostname.endsWith(`.${domain}`));
  } catch {
    return false;
  }
};
