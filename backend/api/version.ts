import { readBuild } from '../base/build';
import type { MakeEndpoints } from './endpoint';

/** The build that is served now: open pages compare it with their own. */
export const versionEndpoints: MakeEndpoints = ({ pageFolder }) => [
  {
    method: 'GET',
    path: '/version.json',
    answer: async () => {
      const { id, database } = (await readBuild(pageFolder)) ?? { id: 'dev' };
      // Nobody is sent to a build that isn't served.
      return Response.json(database ? {} : { id }, { headers: { 'Cache-Control': 'no-store' } });
    },
  },
];
