import { useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { AskFirst } from '../../core/ui/AskFirst';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { type Brand, brandLogoUrl } from '../../domain/app/brand';
import type { BrandIcons, buildIconSet } from '../../photos/buildIconSet';
import tools from '../ui/tools.module.css';
import styles from './AdminBrand.module.css';
import { LogoPreview } from './LogoPreview';

const PhotoStudio = lazyPage(async () => (await import('../../photos/PhotoStudio')).PhotoStudio);

const FRAME = { w: 512, h: 512 };
const SIZE_PX = 96;

/** Icons that nobody else sees yet, and the colour that lies behind some of them. */
interface Preview {
  icons: BrandIcons;
  color: string;
}

interface Props {
  brand: Brand;
  isBusy: boolean;
  buildIcons: typeof buildIconSet;
  /** Both return whether it was stored. */
  onSave(icons: BrandIcons, color: string): Promise<boolean>;
  onReset(): Promise<boolean>;
}

/** From any picture to the six icons of the app. */
export function LogoCard({ brand, isBusy, buildIcons, onSave, onReset }: Props) {
  const [chosen, paint] = useState<string | null>(null);
  const color = chosen ?? brand.color;
  const [file, crop] = useState<File | null>(null);
  const [preview, show] = useState<Preview | null>(null);
  const [isAsking, ask] = useState(false);

  const choose = (picture: File): void => {
    show(null);
    crop(picture);
  };
  const finishCrop = async (logo: string): Promise<void> => {
    show({ icons: await buildIcons(logo, color), color });
    crop(null);
  };
  const save = async ({ icons, color: behind }: Preview): Promise<void> => {
    if (await onSave(icons, behind)) show(null);
  };
  const reset = async (): Promise<void> => {
    if (await onReset()) paint(null);
    ask(false);
  };

  return (
    <section class={`card ${tools.card}`}>
      <h2>Logo</h2>
      <div class={styles.now}>
        <img
          src={brandLogoUrl(brand, 'i192')}
          width={SIZE_PX}
          height={SIZE_PX}
          alt="Current logo"
        />
        <label class={styles.color}>
          Background colour for phone icons{' '}
          <input
            type="color"
            aria-label="Icon background colour"
            value={color}
            onInput={event => paint(event.currentTarget.value)}
          />
        </label>
      </div>
      {color !== (preview ?? brand).color && (
        <p class="small" role="status">
          A colour is saved with its logo: choose the picture {preview && 'again '}to use this one.
        </p>
      )}
      <div class={tools.acts}>
        <FileButton
          label="Logo picture"
          accept="image/*"
          class={preview ? 'btn' : 'btn primary'}
          disabled={isBusy}
          onChoose={choose}
        >
          Choose a logo picture
        </FileButton>
        <PasteButton />
        {brand.hasLogo && !isAsking && (
          <button type="button" class="btn" disabled={isBusy} onClick={() => ask(true)}>
            Use the original logo
          </button>
        )}
      </div>
      {isAsking && (
        <AskFirst
          question="Delete the uploaded logo for everybody?"
          yes="Delete the logo"
          onYes={reset}
          onNo={() => ask(false)}
        />
      )}
      <p class="small muted">
        Use a square picture, ideally with its own background. You crop it next, then check how it
        looks as a phone icon.
      </p>
      {preview && (
        <LogoPreview
          icons={preview.icons}
          isBusy={isBusy}
          onSave={() => save(preview)}
          onCancel={() => show(null)}
        />
      )}
      {file && (
        <PhotoStudio
          file={file}
          frame={FRAME}
          logo
          onSave={finishCrop}
          onCancel={() => crop(null)}
        />
      )}
    </section>
  );
}
