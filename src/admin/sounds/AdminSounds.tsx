import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { AskedButton } from '../../core/ui/AskedButton';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { SOUND_SLOTS, type SoundMeta, type SoundSlot } from '../../domain/app/soundMeta';
import { decodeFile } from '../../effects/sound/decodeFile';
import { audioReady } from '../../effects/sound/engine';
import { playGoalSound } from '../../effects/sound/goalSounds';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import { type Answer, useAnswer } from '../ui/useAnswer';
import styles from './AdminSounds.module.css';
import { SoundEditor } from './SoundEditor';
import { type SoundEditing, useSoundEditor } from './useSoundEditor';

interface SlotProps {
  slot: SoundSlot;
  /** Undefined until it is known which sounds are the owner's. */
  meta: SoundMeta | undefined;
  editor: SoundEditing;
  answer: Answer | null;
}

const nowIn = (meta: SoundMeta | undefined, key: string): string => {
  const own = meta?.[key];
  if (!own) return 'the built-in sound';
  return own.name ? `your sound (${own.name})` : 'your sound';
};

function Slot({ slot: { key, label, hint }, meta, editor, answer }: SlotProps) {
  const { editing, isBusy } = editor;
  const playCurrent = (): void => {
    audioReady();
    playGoalSound(key);
  };
  return (
    <article
      class={`card ${tools.card} ${editing?.slot === key ? styles.open : ''}`}
      aria-label={label}
    >
      <div>
        <h2 class={styles.name}>{label}</h2>
        <p class="small muted">
          {hint}. <span class={meta ? '' : tools.unknown}>Now: {nowIn(meta, key)}.</span>
        </p>
      </div>
      <div class={tools.acts}>
        <button type="button" class={`btn ${styles.play}`} onClick={playCurrent}>
          <span aria-hidden="true">▶</span> Play what people hear
        </button>
        <FileButton
          label={`Upload ${label} sound`}
          accept="audio/*"
          onChoose={file => editor.open(key, file)}
        >
          Upload a sound
        </FileButton>
        <PasteButton />
        {meta?.[key] && (
          <AskedButton
            question={`Delete ${meta[key].name ? `"${meta[key].name}"` : 'your sound'} for everybody?`}
            yes="Delete it"
            disabled={isBusy}
            onYes={() => editor.reset(key)}
          >
            Use the built-in sound
          </AskedButton>
        )}
      </div>
      {editing?.slot === key && <SoundEditor {...{ editing, editor, answer }} />}
    </article>
  );
}

interface Props extends Pick<PageProps, 'services'> {
  decode?: typeof decodeFile;
}

/** Where the owner gives the app sounds of their own. */
export default function AdminSounds({ services: { sounds }, decode = decodeFile }: Props) {
  const stored = useLoaded(sounds.fetchMeta, []);
  const { value: meta, reload } = stored;
  const [answer, say] = useAnswer();
  const editor = useSoundEditor({ sounds, decode, say, onChanged: reload });
  return (
    <>
      <header class="page-head">
        <h1>Sound studio</h1>
        <p>
          Upload your own sounds for goals and whistles. Pick the part you want, check it, save.
          Anyone who has sounds switched on in Settings hears it.
        </p>
      </header>
      <div class={tools.cards}>
        {SOUND_SLOTS.map(slot => (
          <Slot key={slot.key} {...{ slot, meta, editor, answer }} />
        ))}
      </div>
      {/* While a sound is being cut, the editor's own dock has the news. */}
      <Dock answer={editor.editing ? null : answer} />
    </>
  );
}
