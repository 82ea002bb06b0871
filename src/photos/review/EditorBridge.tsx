/*
 * Lets the user edit a picture in an online editor inside a frame and brings the result back as
 * PNG. The two sides talk only through window messages, and the phase decides what an incoming
 * message means. The picture is sent after the first "done", Finish is enabled after the second,
 * and the bytes that follow Finish go to onDone.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Dialog } from '../../core/ui/Dialog';
import { Portal } from '../../core/ui/Portal';
import { normalizeImageFile } from '../loadImage';
import styles from './PhotoReview.module.css';
import { PICTURE_EDITOR, type PictureEditor } from './pictureEditor';

type Phase = 'boot' | 'opening' | 'editing' | 'saving' | 'finished';

const NO_INTRO = encodeURIComponent(JSON.stringify({ environment: { intro: false } }));
/** Makes the editor post its document back as PNG. */
const EXPORT_SCRIPT = 'app.activeDocument.saveToOE("png");';

const statusText = (phase: Phase, name: string): string => {
  switch (phase) {
    case 'boot':
    case 'opening':
      return `Starting ${name}…`;
    case 'editing':
      return 'Edit the picture, then press Finish.';
    default:
      return 'Bringing the picture back…';
  }
};

interface Props {
  file: Blob;
  /** Receives the edited picture, a PNG. */
  onDone(picture: Blob): void;
  onCancel(): void;
  editor?: PictureEditor;
}

/** The online picture editor in a frame. It says "done" when it is ready and when a picture is open. */
export function EditorBridge({ file, onDone, onCancel, editor = PICTURE_EDITOR! }: Props) {
  const { name, address } = editor;
  // Resolved against the page, so a relative address also yields an origin for sending and for
  // checking messages.
  const { origin } = new URL(address, location.href);
  const frame = useRef<HTMLIFrameElement>(null);
  const [phase, setPhase] = useState<Phase>('boot');
  const [isHandedOver, setHandedOver] = useState(true);

  const post = (message: unknown, transfer?: Transferable[]): void =>
    frame.current?.contentWindow?.postMessage(message, origin, transfer);

  const handOver = async (): Promise<void> => {
    try {
      // The editor may not know the kinds that only some browsers show.
      const bytes = await (await normalizeImageFile(file)).arrayBuffer();
      // Transferring avoids a copy and empties the buffer here; the file itself stays usable.
      post(bytes, [bytes]);
    } catch {
      // From now on this failure is shown in place of the phase's text.
      setHandedOver(false);
    }
  };

  // A message that doesn't fit the phase is ignored, so a further "done" while saving changes
  // nothing, and onDone isn't called again once the phase is "finished".
  const hear = (message: unknown): void => {
    if (message === 'done' && phase === 'boot') {
      setPhase('opening');
      void handOver();
    } else if (message === 'done' && phase === 'opening') {
      setPhase('editing');
    } else if (message instanceof ArrayBuffer && phase === 'saving') {
      setPhase('finished');
      onDone(new Blob([message], { type: 'image/png' }));
    }
  };
  // The listener is added once per origin; through this ref it calls the newest hear, not one that
  // still sees the phase "boot".
  const latest = useRef(hear);
  latest.current = hear;
  // Listens before the frame can send its first message.
  useLayoutEffect(() => {
    const onMessage = (event: MessageEvent): void => {
      // Both must match: other windows can post here too, and the frame could have moved to
      // another origin.
      const isEditor = event.source === frame.current?.contentWindow && event.origin === origin;
      if (isEditor) latest.current(event.data);
    };
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, [origin]);

  // Bytes are accepted only while saving, so the phase changes along with the request.
  const finish = (): void => {
    setPhase('saving');
    post(EXPORT_SCRIPT);
  };

  return (
    <Portal>
      <Dialog
        title={`Edit in ${name}`}
        label={`${name} editor`}
        class={styles.editor}
        onClose={onCancel}
      >
        <iframe ref={frame} title={name} src={`${address}#${NO_INTRO}`} allow="clipboard-write" />
        <p class="small" role="status">
          {isHandedOver ? statusText(phase, name) : `Could not hand the picture to ${name}.`}
        </p>
        <div class={styles.row}>
          <button type="button" class="btn" onClick={onCancel}>
            Cancel
          </button>
          <button type="button" class="btn primary" disabled={phase !== 'editing'} onClick={finish}>
            Finish
          </button>
        </div>
      </Dialog>
    </Portal>
  );
}
