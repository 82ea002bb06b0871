/*
 * Checks both ends of the media library search without a network: the address built from typed
 * text, and the reading of a made-up reply.
 */
import { expect, test } from 'vitest';
import { commonsQueryUrl, parseCommonsReply } from './pictureSources';

// Slash, ampersand, curly quotes and line break each become a space, and runs of spaces shrink to
// one. The limit is 24, twice the default of 12 pictures.
test('what is typed reaches the library as plain words', () => {
  const query = new URL(commonsQueryUrl(' Tom/Arden & “Müller”\n')).searchParams;
  expect(query.get('gsrsearch')).toBe('Tom Arden Müller filetype:bitmap');
  expect(query.get('gsrlimit')).toBe('24');
});

const page = (index: number, licence: string, title = `File:${index}.jpg`, thumb = 'https://') => ({
  index,
  title,
  imageinfo: [
    {
      thumburl: `${thumb}lib.test/${index}.jpg`,
      extmetadata: {
        LicenseShortName: { value: licence },
        Artist: { value: '<a href="x">Ann &amp; Bo</a>' },
      },
    },
  ],
});

// Page c fails on its licence, d on the file type, e on the insecure link and f for want of image
// data. Pages b and a remain, with index 1 before 3.
test('only freely licensed pictures are taken, the best hit first', () => {
  const pages = {
    a: page(3, 'CC BY-SA 4.0'),
    b: page(1, 'CC0'),
    c: page(2, 'All rights reserved'),
    d: page(4, 'CC BY 2.0', 'File:crest.svg'),
    e: page(5, 'PD-old', 'File:5.png', 'http://'),
    f: { index: 6, title: 'File:6.jpg' },
  };
  const found = parseCommonsReply({ query: { pages } });
  expect(found.map(({ title, author }) => [title, author])).toEqual([
    ['1.jpg', 'Ann & Bo'],
    ['3.jpg', 'Ann & Bo'],
  ]);
  expect(parseCommonsReply({ query: { pages } }, 1)).toHaveLength(1);
  // A reply without a `query` part counts as no hits and does not throw.
  expect(parseCommonsReply({ batchcomplete: '' })).toEqual([]);
});
