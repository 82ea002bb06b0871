import { expect, test } from 'vitest';
import { rivalryMediaSource } from '../../domain/app/rivalryMedia';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createRivalryMediaStore } from './rivalryMediaStore';

const PICTURE = 'data:image/gif;base64,AAAA';
const LINK = 'https://videos.example/derby.mp4';

test('a rivalry shows its stored picture or its link', async () => {
  const media = createRivalryMediaStore(createMemoryAdapter());
  await media.setUrl('cairo-derby', LINK, 'Karim');
  await media.setBlob('north-west-derby', PICTURE, 'Karim');
  const index = await media.fetchIndex();
  const pictures = await media.fetchBlobs(['cairo-derby', 'north-west-derby', '../users']);
  const shown = (key: string) => rivalryMediaSource(key, index, pictures);
  expect(['cairo-derby', 'north-west-derby', 'none'].map(shown)).toEqual([LINK, PICTURE, null]);
  // Until the picture is loaded, an older link must not be shown instead.
  expect(rivalryMediaSource('a', { a: { blob: true, url: LINK } })).toBeNull();
});

test('refusals', async () => {
  const db = createMemoryAdapter();
  const media = createRivalryMediaStore(db);
  await expect(media.setUrl('Cairo', LINK, 'K')).rejects.toThrow('Invalid rivalry');
  await expect(media.setUrl('a', 'ftp://x', 'K')).rejects.toThrow(
    'The link must start with https://',
  );
  await expect(media.setBlob('a', `${PICTURE}${'A'.repeat(260_000)}`, 'K')).rejects.toThrow(
    'That file is too big (limit about 190 KB) or not a PNG, WebP, GIF or JPEG',
  );
  expect(db.writes).toEqual([]);
});
