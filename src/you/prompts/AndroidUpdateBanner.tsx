import type { AppUpdate } from '../../domain/app/appUpdate';
import { Prompt } from './Prompt';

interface Props {
  /** From `useAppUpdateDue`. */
  update: AppUpdate;
  onClose(): void;
}

/** The pages are always the newest; the Android app around them has to be downloaded. */
export function AndroidUpdateBanner({ update: { name, notes, url }, onClose }: Props) {
  return (
    <Prompt
      label="New Trovalo app"
      text={
        <>
          <b>New Trovalo app ready</b> ({name}){notes && ` · ${notes}`}
        </>
      }
    >
      <a class="btn small primary" href={url} target="_blank" rel="noopener noreferrer">
        ⬇️ Download
      </a>
      <button type="button" class="btn small quiet" onClick={onClose}>
        Later
      </button>
    </Prompt>
  );
}
