import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { MakeEndpoints } from './endpoint';

/** The build that is served now: open pages compare it with their own. */
export const versionEndpoints: MakeEndpoints = ({ pageFolder }) => [
  {
    method: 'GET',
    path: '/version.json',
    answer: async () => {
      const built = await readFile(join(pageFolder, 'version.json'), 'utf8').catch(() => null);
      return new Response(built ?? '{"id":"dev"}', {
        headers: { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' },
      });
    },
  },
];
