import { type MakeEndpoints, refuse, reply } from './endpoint';

/** The owner doesn't wait for the next reading of the channels. */
export const fetchVideosEndpoints: MakeEndpoints = ({ fetchVideos }) => [
  {
    method: 'POST',
    path: '/api/fetch-videos',
    who: 'owner',
    answer: async () =>
      fetchVideos
        ? reply({ ok: true, ...(await fetchVideos()) })
        : refuse(503, 'There are no channels to read.'),
  },
];
