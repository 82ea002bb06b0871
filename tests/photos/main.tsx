import { render } from 'preact';
import { useState } from 'preact/hooks';
import '../../src/core/ui/base.css';
import { uploadBigFile } from '../../src/photos/bigUpload';
import * as tools from '../../src/photos/imageFile';
import * as reading from '../../src/photos/loadImage';
import { PhotoReview } from '../../src/photos/PhotoReview';
import { PhotoStudio } from '../../src/photos/PhotoStudio';

Object.assign(globalThis, { tools, reading, uploadBigFile });
const query = new URLSearchParams(location.search);

function Try() {
  const [file, setFile] = useState<File>();
  const [saved, setSaved] = useState('');
  const props = {
    plain: query.has('plain'),
    logo: query.has('logo'),
    ...(query.has('frame') && {
      frame: {
        w: Number(query.get('frame')!.split('x')[0]),
        h: Number(query.get('frame')!.split('x')[1]),
      },
    }),
  };
  const common = {
    onCancel: () => setFile(undefined),
    onSave: (text: string) => {
      if (query.has('fail')) throw new Error('No more than six');
      setSaved(text);
      setFile(undefined);
    },
  };
  return (
    <main>
      <input
        type="file"
        aria-label="Picture"
        onChange={e => {
          setFile(e.currentTarget.files![0]);
          e.currentTarget.value = '';
        }}
      />
      {saved && <img src={saved} alt="Saved" />}
      {file &&
        (query.has('review') ? (
          <PhotoReview file={file} cutOut={query.has('cut')} {...common} />
        ) : (
          <PhotoStudio file={file} {...props} {...common} />
        ))}
    </main>
  );
}
render(<Try />, document.getElementById('root')!);
