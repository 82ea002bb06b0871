import { MONTH_BUDGET_BYTES, monthDownloads } from '../../src/domain/health/dlBudget';
import { keyStatusRows } from '../../src/domain/health/keyStatus';
import { treeSize } from '../database/treeSize';
import { type GithubUsage, techFigures } from '../jobs/outside/figures';
import { busiest } from '../jobs/peaks';
import { type MakeEndpoints, reply } from './endpoint';

/** How many people the free plan allows at a time. */
const CONNECTIONS_LIMIT = 100;
/** How many bytes it can store. */
const STORAGE_LIMIT = 1024 ** 3;

/** Settings whose work this server does by itself, so that nothing is missing without them. */
const BUILT_IN = [
  'FIREBASE_SERVICE_ACCOUNT',
  'CRON_SECRET',
  'VAPID_PUBLIC_KEY',
  'VAPID_PRIVATE_KEY',
  'VAPID_SUBJECT',
  'FOOTBALLDATA_KEY',
  'RAPIDAPI_KEY',
  'SPORTSAPIPRO_KEY',
  'GEMINI_API_KEY',
  'GITHUB_TOKEN',
  'SPORTSDB_KEY',
  'BACKUP_KEY',
];

/** How full the free plans are, and which settings are missing. */
export const techHealthEndpoints: MakeEndpoints = ({ database, clock, connections }) => [
  {
    method: 'GET',
    path: '/api/tech-health',
    who: 'owner',
    answer: async () => {
      const now = clock();
      const github = database.read('cache_v2/meta/ghusage') as unknown as GithubUsage | null;
      // Whoever asks is there, even if their connection opens a moment later.
      const people = Math.max(1, connections());
      const month = monthDownloads(database.read('cache_v2/meta/serverdl'), now);
      const builtIn = Object.fromEntries(BUILT_IN.map(name => [name, 'built in']));
      return reply({
        ok: true,
        at: now,
        firebase: {
          connected: true,
          connections: {
            now: people,
            peak24h: Math.max(people, busiest(database, now)),
            limit: CONNECTIONS_LIMIT,
          },
          storage: { used: await treeSize(database), limit: STORAGE_LIMIT },
          downloads: { used: month.bytes, limit: MONTH_BUDGET_BYTES },
        },
        ...techFigures(github, now),
        keys: keyStatusRows({ ...process.env, ...builtIn }),
      });
    },
  },
];
