import { Chips } from '../../core/ui/Chips';
import { VIDEO_LANGUAGES } from '../../providers/videoSources';

interface Props {
  /** All videos, even those that the chosen language hides. */
  vids: readonly { lang?: string | null }[];
  lang: string;
  onChange(code: string): void;
}

/** Chooses between the languages that the videos have, where there is a choice. */
export function LangPick({ vids, lang, onChange }: Props) {
  const present = new Set(vids.map(video => video.lang).filter(Boolean));
  if (present.size < 2 && !lang) return null;
  const shown = VIDEO_LANGUAGES.filter(([code]) => present.has(code) || code === lang);
  const languages = shown.map(([code, name]) => [code, <span lang={code}>{name}</span>] as const);
  return (
    <Chips
      label="Video language"
      options={[['', 'All languages'], ...languages]}
      value={lang}
      onChoose={onChange}
    />
  );
}
