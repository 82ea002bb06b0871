import { cleanControlText } from '../domain/app/appControls';
import { isRecord } from '../domain/base/isRecord';
import { toList } from '../domain/base/toList';
import { channelKey, channelPath, normalizeChannelUrl } from './channelLinks';

export const VIDEO_LANGUAGES = [
  ['ar', 'العربية'],
  ['en', 'English'],
  ['tr', 'Türkçe'],
  ['fr', 'Français'],
  ['es', 'Español'],
  ['de', 'Deutsch'],
  ['it', 'Italiano'],
  ['pt', 'Português'],
] as const;
type VideoLanguage = (typeof VIDEO_LANGUAGES)[number][0];

/** A channel whose videos the app reads. Without a language its videos suit everybody. */
export interface VideoSource {
  url: string;
  label: string;
  lang?: VideoLanguage;
}

const channel = (handle: string, label: string, lang?: VideoLanguage): VideoSource => ({
  url: `https://www.youtube.com/@${handle}`,
  label,
  ...(lang ? { lang } : {}),
});

/** Read until the owner saves another list. */
export const DEFAULT_VIDEO_SOURCES: readonly VideoSource[] = [
  channel('beINSPORTS', 'beIN SPORTS (Arabic)', 'ar'),
  channel('ONTimeSports', 'ON Time Sports', 'ar'),
  channel('beINSPORTSTurkiye', 'beIN SPORTS Türkiye', 'tr'),
  channel('beINSPORTSUSA', 'beIN SPORTS USA', 'en'),
  channel('beINSPORTSFrance', 'beIN SPORTS France', 'fr'),
  channel('AlAhlySC', 'Al Ahly SC', 'ar'),
  channel('ZamalekTV', 'Zamalek TV', 'ar'),
  channel('premierleague', 'Premier League', 'en'),
  channel('LaLiga', 'LaLiga'),
  channel('bundesliga', 'Bundesliga', 'en'),
  channel('seriea', 'Serie A'),
  channel('UEFA', 'UEFA', 'en'),
  channel('DAZNFootball', 'DAZN Football', 'en'),
  channel('ESPNFC', 'ESPN FC', 'en'),
];

/** Read always, before any other list. */
export const EXTRA_VIDEO_SOURCES: readonly VideoSource[] = [
  channel('NBCSportsSoccer', 'NBC Sports Premier League', 'en'),
  channel('SkySportsFootball', 'Sky Sports Football', 'en'),
  channel('SkySportsPremierLeague', 'Sky Sports Premier League', 'en'),
];

/** A channel that shows talk, not matches. It stays out even when somebody adds it. */
export const isExcludedChannel = (text: unknown): boolean =>
  /cbssportsgolazo|cbs sports golazo/i.test(String(text ?? ''));

export const cleanLabel = cleanControlText;

const MAX_SOURCES = 24;
const MAX_LABEL = 40;

const cleanSource = (entry: unknown): VideoSource | null => {
  if (!isRecord(entry)) return null;
  const url = normalizeChannelUrl(entry.url);
  if (!url || isExcludedChannel(url) || isExcludedChannel(entry.label)) return null;
  const lang = VIDEO_LANGUAGES.find(([code]) => code === entry.lang)?.[0];
  return {
    url,
    label: cleanLabel(entry.label, MAX_LABEL) || channelPath(url).slice(0, MAX_LABEL),
    ...(lang ? { lang } : {}),
  };
};

/** A channel list as it is stored and read: each channel once, the first entry wins. */
export const cleanVideoSources = (list: unknown): VideoSource[] => {
  const byChannel = new Map<string, VideoSource>();
  for (const entry of toList(list)) {
    const source = cleanSource(entry);
    const key = source && channelKey(source.url);
    if (key && !byChannel.has(key)) byChannel.set(key, source);
  }
  return [...byChannel.values()].slice(0, MAX_SOURCES);
};

/** Every channel that is read: the fixed ones, then the saved or the starting list. */
export const effectiveVideoSources = (saved: unknown): VideoSource[] =>
  cleanVideoSources([...EXTRA_VIDEO_SOURCES, ...toList(saved ?? DEFAULT_VIDEO_SOURCES)]);
