import { useState } from 'preact/hooks';
import { readText, removeText, writeText } from '../../core/device/deviceStorage';
import { VIDEO_LANGUAGES } from '../../providers/videoSources';

/** The language in which this device wants its videos; none means all of them. */
const LANG_KEY = 'trovalo-video-lang';

export const readVideoLang = (): string => readText(LANG_KEY) ?? '';

export const saveVideoLang = (code: string): void =>
  code ? writeText(LANG_KEY, code) : removeText(LANG_KEY);

/** A choice that the device remembers; other screens see it when they open. */
export const useVideoLang = (): [lang: string, choose: (code: string) => void] => {
  const [lang, setLang] = useState(readVideoLang);
  const choose = (code: string): void => {
    setLang(code);
    saveVideoLang(code);
  };
  return [lang, choose];
};

/** Videos without a language suit everybody. */
export const filterByLang = <V extends { lang?: string | null }>(
  videos: readonly V[],
  code: string,
): readonly V[] => (code ? videos.filter(({ lang }) => !lang || lang === code) : videos);

export const browserVideoLang = (): string => {
  const code = (globalThis.navigator?.language ?? '').slice(0, 2).toLowerCase();
  return VIDEO_LANGUAGES.some(([known]) => known === code) ? code : '';
};

/** A language in its own words. */
export const langName = (code: string): string =>
  VIDEO_LANGUAGES.find(([known]) => known === code)?.[1] ?? code;

/** Whose video it is, and in which language: "Sky Sports Football · English". */
export const sourceText = ({
  channel,
  lang,
}: {
  channel?: string | null;
  lang?: string | null;
}): string => [channel || 'Video', ...(lang ? [langName(lang)] : [])].join(' · ');
