import { render } from 'preact';
import { useState } from 'preact/hooks';
import '../../../src/core/ui/base.css';
import { actFor } from '../../../src/core/device/currentUser';
import { startSecureSession } from '../../../src/core/session/secureSession';
import { ignoreStrayTaps } from '../../../src/core/ui/strayGuard';
import { type UploadKind, uploadBigFile } from '../../../src/photos/bigUpload';
import { PhotoReview } from '../../../src/photos/PhotoReview';
import { PhotoStudio } from '../../../src/photos/PhotoStudio';

/**
 * The picture tools on a page of their own. The address chooses: `?review` opens the review, with `&cut` it
 * takes backgrounds away by itself; `?upload=photo` uploads; otherwise the studio opens.
 */
const query = new URLSearchParams(location.search);
const kind = query.get('upload') as UploadKind | null;

/** Signs the page in, for uploads. */
const signIn = async (name: string, password: string): Promise<void> => {
  await startSecureSession(name, password);
  actFor(name);
};
Object.assign(globalThis, { signIn });

function Stage() {
  const [file, setFile] = useState<File>();
  const [saved, setSaved] = useState('');
  const [error, setError] = useState('');

  const choose = async (chosen: File | undefined): Promise<void> => {
    setError('');
    if (!kind || !chosen) return setFile(chosen);
    await uploadBigFile(chosen, kind).then(setSaved, ({ message }: Error) => setError(message));
  };
  const close = (): void => setFile(undefined);
  const save = (dataUrl: string): void => {
    setSaved(dataUrl);
    close();
  };

  return (
    <main>
      <input
        type="file"
        aria-label="Picture"
        onChange={({ currentTarget }) => {
          void choose(currentTarget.files?.[0]);
          currentTarget.value = '';
        }}
      />
      {error && <p role="alert">{error}</p>}
      {saved && <img src={saved} alt="Saved" />}
      {file && query.has('review') && (
        <PhotoReview file={file} cutOut={query.has('cut')} onSave={save} onCancel={close} />
      )}
      {file && !query.has('review') && <PhotoStudio file={file} onSave={save} onCancel={close} />}
    </main>
  );
}

ignoreStrayTaps();
render(<Stage />, document.getElementById('root')!);
