import { VIDEO_LANGUAGES } from '../../providers/videoSources';

interface Props {
  /** All videos, also those that the chosen language hides. */
  vids: readonly { lang?: string | null }[];
  lang: string;
  onChange(code: string): void;
}

/** Chooses between the languages that the videos have, where there is a choice. */
export function LangPick({ vids, lang, onChange }: Props) {
  const present = new Set(vids.map(video => video.lang).filter(Boolean));
  if (present.size < 2 && !lang) return null;
  const shown = VIDEO_LANGUAGES.filter(([code]) => present.has(code) || code === lang);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset could not scroll sideways.
    <div class="tabs" role="group" aria-label="Video language">
      <button type="button" class="chip-btn" aria-pressed={!lang} onClick={() => onChange('')}>
        All languages
      </button>
      {shown.map(([code, name]) => (
        <button
          key={code}
          type="button"
          class="chip-btn"
          lang={code}
          aria-pressed={code === lang}
          onClick={() => onChange(code)}
        >
          {name}
        </button>
      ))}
    </div>
  );
}
