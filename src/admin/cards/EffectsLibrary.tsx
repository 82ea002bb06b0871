import { useState } from 'preact/hooks';
import type { PageProps } from '../../core/pageProps';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import { AskedButton } from '../../core/ui/AskedButton';
import { FileButton } from '../../core/ui/FileButton';
import {
  FX_ASSET_SLOTS,
  FX_LAYER_SLOTS,
  type FxAsset,
  type FxAssets,
  type FxSlot,
} from '../../domain/app/fxAssets';
import { uploadBigFile } from '../../photos/bigUpload';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import { useAnswer } from '../ui/useAnswer';
import { useStored } from '../ui/useStored';
import { EffectFile } from './EffectFile';
import { LayerSettings } from './LayerSettings';

const VIDEOS = 'video/mp4,video/webm';
const ACCEPT = {
  video: VIDEOS,
  image: 'image/png,image/webp,image/jpeg,image/gif',
  any: `${VIDEOS},image/png,image/webp,image/gif`,
} as const;

type Props = Pick<PageProps, 'services' | 'name'>;

const useEffectFiles = ({ services: { fxAssets }, name }: Props) => {
  const { value: assets } = useStored<FxAssets>(fxAssets.subscribe);
  const [uploading, setUploading] = useState<FxSlot | null>(null);
  const [answer, say] = useAnswer();

  const upload = async (slot: FxSlot, file: File): Promise<void> => {
    setUploading(slot);
    say('');
    try {
      const url = await uploadBigFile(file, 'photo');
      const kind = file.type.startsWith('video/') ? 'video' : 'image';
      await fxAssets.set(slot, { url, kind, name: file.name }, name);
      say('Saved. It is live for everybody within a few minutes.');
    } catch (error) {
      say((await whyNotSaved(error)) || 'Could not upload.', 'bad', error);
    }
    setUploading(null);
  };

  const change = async (slot: FxSlot, settings: Partial<FxAsset>): Promise<void> => {
    say('');
    try {
      await fxAssets.set(slot, settings, name);
    } catch (error) {
      say('Could not save that change.', 'bad', error);
    }
  };

  const clear = async (slot: FxSlot): Promise<void> => {
    say('');
    try {
      await fxAssets.clear(slot);
    } catch (error) {
      say('Could not remove.', 'bad', error);
    }
  };

  return { assets, uploading, answer, upload, change, clear };
};

/** Files that take the place of the cards' own effects, or lie over them. */
export function EffectsLibrary(props: Props) {
  const { assets, uploading, answer, upload, change, clear } = useEffectFiles(props);

  const uploadButton = (slot: FxSlot, accept: string) => (
    <FileButton
      label={`Upload for ${slot}`}
      accept={accept}
      disabled={uploading !== null}
      onChoose={file => upload(slot, file)}
    >
      {uploading === slot ? 'Uploading…' : assets?.[slot] ? 'Replace file' : 'Upload file'}
    </FileButton>
  );
  const clearButton = (slot: FxSlot, text: string) =>
    assets?.[slot] && (
      <AskedButton
        question={`Delete "${nameIn(slot)}" for everybody?`}
        yes="Delete it"
        onYes={() => clear(slot)}
      >
        {text}
      </AskedButton>
    );
  const nameIn = (slot: FxSlot): string => assets?.[slot]?.name || 'uploaded';

  return (
    <>
      <header class="page-head">
        <h1>🧰 Effects library</h1>
        <p>
          Your own footage and textures for the card effects. Files up to 8 MB (MP4, WebM, PNG,
          WebP, GIF). Sounds are in the Sound studio.
        </p>
      </header>
      <div class={tools.cards}>
        {FX_ASSET_SLOTS.map(({ slot, label, hint, accept, builtin }) => (
          <section key={slot} class={`card ${tools.card}`} aria-label={label}>
            <EffectFile
              name={label}
              source={assets?.[slot]?.url ?? builtin}
              isVideo={(assets?.[slot]?.kind ?? accept) === 'video'}
            />
            <h2>{label}</h2>
            <p class="small muted">
              {hint}{' '}
              <span class={assets ? '' : tools.unknown}>
                Now: {assets?.[slot] ? `your file (${nameIn(slot)})` : 'the built-in one'}.
              </span>
            </p>
            <div class={tools.acts}>
              {uploadButton(slot, ACCEPT[accept])}
              {clearButton(slot, 'Use the built-in one')}
            </div>
          </section>
        ))}
      </div>
      <header class={`page-head ${tools.part}`}>
        <h2>Extra layers</h2>
        <p>
          Add your own footage or picture on top of the card scene. Pick when it shows and how it
          blends (Screen hides black, so lightning or fire footage on black works best).
        </p>
      </header>
      <div class={tools.cards}>
        {FX_LAYER_SLOTS.map((slot, place) => {
          const layer = assets?.[slot];
          const number = place + 1;
          return (
            <section key={slot} class={`card ${tools.card}`} aria-label={`Layer ${number}`}>
              <EffectFile
                name={`Layer ${number}`}
                source={layer?.url}
                isVideo={layer?.kind === 'video'}
              />
              <h3>Layer {number}</h3>
              <p class="small muted">
                {layer
                  ? `${layer.kind === 'video' ? 'Footage' : 'Picture'}: ${nameIn(slot)}`
                  : assets && 'Empty'}
              </p>
              {layer && (
                <LayerSettings
                  number={number}
                  layer={layer}
                  onChange={settings => change(slot, settings)}
                />
              )}
              <div class={tools.acts}>
                {uploadButton(slot, ACCEPT.any)}
                {clearButton(slot, 'Remove')}
              </div>
            </section>
          );
        })}
      </div>
      <Dock answer={answer} />
    </>
  );
}
