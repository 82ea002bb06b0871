import { addressFrom, isSecureLink } from '../../domain/base/links';
import { isVideoId } from '../videoSite';

/** Where a video plays from. */
export type VideoSrc = { kind: 'youtube'; id: string } | { kind: 'file' | 'hls'; url: string };

/** People paste links of the real site, whatever stands in for it on this machine. */
const SHORT_HOST = 'youtu.be';
const SITE_HOSTS: readonly string[] = ['youtube.com', 'youtube-nocookie.com'];
const ID_AFTER: readonly (string | undefined)[] = ['embed', 'shorts', 'live'];

const onSite = (id: unknown): VideoSrc | null => (isVideoId(id) ? { kind: 'youtube', id } : null);

/** A secure link to a video, as something that can be played; null for any other text. */
export const parseVideoLink = (link: unknown): VideoSrc | null => {
  const text = String(link ?? '').trim();
  const address = isSecureLink(text) && addressFrom(text);
  if (!address) return null;
  const { hostname, pathname, searchParams, href } = address;
  const host = hostname.replace(/^www\./, '').replace(/^m\./, '');
  const [first, second] = pathname.split('/').filter(Boolean);
  if (host === SHORT_HOST) return onSite(first);
  if (SITE_HOSTS.includes(host)) {
    return onSite(searchParams.get('v') ?? (ID_AFTER.includes(first) ? second : null));
  }
  if (/\.(?:mp4|webm|mov|m4v)$/i.test(pathname)) return { kind: 'file', url: href };
  return /\.m3u8$/i.test(pathname) ? { kind: 'hls', url: href } : null;
};
