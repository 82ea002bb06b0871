import { useRef, useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { AskedButton } from '../../core/ui/AskedButton';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { type RivalryMedia, rivalryMediaSource } from '../../domain/app/rivalryMedia';
import { PictureLink } from '../../photos/PictureLink';
import { Footage } from '../ui/Footage';
import tools from '../ui/tools.module.css';
import { useNear } from '../ui/useNear';
import type { DressedDerby } from './derbies';
import styles from './RivalryCard.module.css';
import { isVideoUrl } from './rivalryFile';

interface StageProps {
  derby: DressedDerby;
  /** Undefined for a rivalry without a picture or clip. */
  record: RivalryMedia | undefined;
  fetchBlobs: Services['rivalryMedia']['fetchBlobs'];
}

/** What the rivalry's match cards show. It is loaded once it comes near the screen, and only plays there. */
function Stage({ derby: { key, name, kind, theme }, record, fetchBlobs }: StageProps) {
  const stage = useRef<HTMLDivElement>(null);
  const isNear = useNear(stage);
  const wasNear = useRef(false);
  wasNear.current ||= isNear;
  const { value: pictures, isLoading } = useLoaded(
    wasNear.current && record?.blob && (() => fetchBlobs([key])),
    [key, record?.ts],
  );
  const source = record && rivalryMediaSource(key, { [key]: record }, pictures);
  const isGone = record && !source && !isLoading && wasNear.current;
  return (
    <div
      class={styles.stage}
      ref={stage}
      style={{ '--r1': theme.c1, '--r2': theme.c2, '--r3': theme.c3 }}
    >
      {isNear && source && <Footage source={source} isVideo={isVideoUrl(source)} name={name} />}
      {!source && <i aria-hidden="true">{theme.motif}</i>}
      <h2>
        {name} <small>{kind === 'classic' ? 'Classic' : 'Derby'}</small>
      </h2>
      {!record && <p>No picture yet (the card keeps its animated colours)</p>}
      {isGone && <p>The picture could not be loaded.</p>}
    </div>
  );
}

interface Props extends StageProps {
  hidden: boolean;
  /** Each returns whether the change was stored. */
  onFile(file: File): Promise<boolean>;
  onLink(link: string): Promise<boolean>;
  onRemove(): Promise<boolean>;
}

/** One rivalry, and the ways to change its picture. */
export function RivalryCard({ hidden, onFile, onLink, onRemove, ...media }: Props) {
  const {
    derby: { name },
    record,
  } = media;
  const [isBusy, setBusy] = useState(false);
  const run = async (change: Promise<boolean>): Promise<boolean> => {
    setBusy(true);
    const isStored = await change;
    setBusy(false);
    return isStored;
  };
  return (
    <article class={`card ${tools.card}`} aria-label={name} hidden={hidden}>
      <Stage {...media} />
      <div class={tools.acts}>
        <FileButton
          label={`Upload picture, GIF or video for ${name}`}
          accept="image/*,video/mp4,video/webm"
          disabled={isBusy}
          onChoose={file => run(onFile(file))}
        >
          {isBusy ? 'Saving…' : 'Upload picture, GIF or video'}
        </FileButton>
        <PasteButton />
        {record && (
          <AskedButton
            question={`Delete the picture of ${name} for everybody?`}
            yes="Delete it"
            disabled={isBusy}
            onYes={() => run(onRemove())}
          >
            Remove
          </AskedButton>
        )}
      </div>
      <PictureLink
        label={`${name} picture link`}
        placeholder="or paste a link (https://...)"
        isBusy={isBusy}
        onUse={link => run(onLink(link))}
      />
    </article>
  );
}
