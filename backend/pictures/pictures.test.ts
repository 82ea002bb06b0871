import { expect, test } from 'vitest';
import { clubOfCode } from '../football/clubs';
import { createFootball } from '../football/football';
import { createLinks } from '../football/records/links';
import { createPictureSearch } from './foundPictures';
import { createMediaLibrary } from './mediaLibrary';
import { createPictures } from './pictures';

const football = createFootball(1);
const pictures = createPictures(() => football);
const get = async (path: string) => pictures(new Request(`http://localhost/pictures/${path}`));
const { id } = clubOfCode('LIV');

test.each([
  [`clubs/${id}.svg`, 'image/svg+xml'],
  ['leagues/2021.svg', 'image/svg+xml'],
  [`players/${football.squad(id)[9]!.id}.png`, 'image/png'],
  [`coaches/${id}.png`, 'image/png'],
  [`stadiums/${id}.png`, 'image/png'],
  [`banners/${id}.png`, 'image/png'],
  [`fanart/${id}.png`, 'image/png'],
  [`jerseys/${id}.png`, 'image/png'],
  ['effects/1.png', 'image/png'],
  ['clips/1.webm', 'video/webm'],
])('draws %s for pages of any origin', async (path, type) => {
  const answer = await get(path);
  expect(answer?.headers.get('Content-Type')).toBe(type);
  expect(answer?.headers.get('Access-Control-Allow-Origin')).toBe('*');
});

test('gives a browser that takes WebP a tenth of the bytes', async () => {
  const address = `http://localhost/pictures/banners/${id}.png`;
  const Accept = 'image/avif,image/webp,*/*;q=0.8';
  const small = (await pictures(new Request(address, { headers: { Accept } })))!;
  const large = (await pictures(new Request(address)))!;
  expect(small.headers.get('Content-Type')).toBe('image/webp');
  expect(small.headers.get('Vary')).toBe('Accept');
  expect((await small.blob()).size * 10).toBeLessThan((await large.blob()).size);
});

test('cuts a picture to the size in which it is shown', async () => {
  const sizeOf = async (query: string): Promise<number[]> => {
    const png = await (await get(`banners/${id}.png${query}`))!.arrayBuffer();
    return [16, 20].map(at => new DataView(png).getUint32(at));
  };
  const [width = 0, height = 0] = await sizeOf('');
  expect(await sizeOf('?w=300&h=340')).toEqual([300, 340]);
  expect(await sizeOf('?w=500')).toEqual([500, Math.round((height * 500) / width)]);
  // No more than there is, and nothing that would keep the server busy.
  expect(await sizeOf('?w=90000&h=x')).toEqual([width, height]);
});

test.each(['clubs/1.svg', 'clubs/x.svg', 'players/1.png', 'clips/2.webm', 'clips/../rays.ts'])(
  'leaves %s to others',
  async path => {
    expect(await get(path)).toBeNull();
  },
);

test('strangers search as often and for as many words as they like: it takes hardly any time', async () => {
  let reads = 0;
  const read = (path: string) => {
    reads += 1;
    return football.squad(Number(path.split('/')[2])).map(({ id, name }) => ({ id, name }));
  };
  const search = createPictureSearch({ read, follow: () => () => {} }, createLinks(''));
  const library = createMediaLibrary(search);
  const ask = async (words: string): Promise<string> =>
    (await library(new Request(`http://localhost/w/api.php?gsrsearch=${words}`)))!.text();
  expect(await ask(football.squad(id)[9]!.name)).toContain(
    `/actions/${football.squad(id)[9]!.id}/`,
  );
  const readsOnce = reads;
  for (let count = 0; count < 50; count++) await ask('a+'.repeat(7000));
  expect(reads).toBe(readsOnce);
});

test('somebody who asks for pictures in every size keeps nobody else waiting', async () => {
  let drawn = 0;
  const ask = async (width: number, device: string): Promise<void> => {
    await pictures(new Request(`http://localhost/pictures/jerseys/${id}.png?w=${width}`), device);
    drawn += 1;
  };
  const flood = Array.from({ length: 60 }, (_, n) => ask(100 + n, 'stranger'));
  await ask(99, 'somebody else');
  expect(drawn).toBeLessThan(15);
  await Promise.all(flood);
});
