import { type MakeEndpoints, refuse, reply } from './endpoint';

const MAX_TEXT = 80;
const SOURCE = 'Press pictures';

/** Pictures of players from the sources that the server may ask. */
export const imageSearchEndpoints: MakeEndpoints = ({ findPictures }) => [
  {
    method: 'GET',
    path: '/api/image-search',
    who: 'photo',
    answer: ({ query }) => {
      const [src, text, club] = ['src', 'q', 'club'].map(name =>
        (query.get(name) ?? '').trim().slice(0, MAX_TEXT),
      );
      if (src !== 'football') return refuse(400, 'There is no such source.');
      if (!text) return refuse(400, 'Type a name first.');
      return reply({
        ok: true,
        list: findPictures(text, club).map(one => ({ ...one, thumb: one.url, source: SOURCE })),
      });
    },
  },
];
