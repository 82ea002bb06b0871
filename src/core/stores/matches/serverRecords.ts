import { isId } from '../../../domain/base/idRules';
import { isRecord } from '../../../domain/base/isRecord';
import { toList } from '../../../domain/base/toList';
import { withHeadStart } from '../../line/headStart';
import { type FootballNodes, numberOrNull } from './footballNodes';

type ServerRecord = Record<string, unknown>;

/** Server times of the data that matters most, ms. */
export interface Freshness {
  tick: number | null;
  live: number | null;
  fixtures: Record<string, number | null>;
}

const recordOr = <T>(value: unknown, otherwise: T): ServerRecord | T =>
  isRecord(value) ? value : otherwise;

const timeIn = async (read: Promise<unknown>): Promise<number | null> =>
  numberOrNull(await read.catch(() => null));

/** What the server's jobs report about themselves. The health pages show whatever they can get. */
export const createServerRecords = (nodes: FootballNodes) => {
  const pulse = withHeadStart(() => nodes.all('meta/pulse'));
  const pulseDays = withHeadStart(() => nodes.all('meta/pulsedays'));

  const orNull = async (read: Promise<unknown>): Promise<ServerRecord | null> =>
    recordOr(await read.catch(() => null), null);

  const recordOrNull = (area: string): Promise<ServerRecord | null> => orNull(nodes.all(area));

  const recordOrEmpty = async (area: string): Promise<ServerRecord> =>
    (await recordOrNull(area)) ?? {};

  return {
    /** The newest build of the Android app. */
    fetchAppVersion: () => recordOrNull('meta/appversion'),
    fetchGhUsage: () => recordOrNull('meta/ghusage'),
    fetchEspnSelf: () => recordOrNull('meta/espnself'),
    /** With `orThrow`, a failed read throws, so that it isn't mistaken for a server without a report. */
    fetchPulse: async ({ orThrow = false } = {}): Promise<ServerRecord | null> =>
      orThrow ? recordOr(await pulse.ask(), null) : orNull(pulse.ask()),
    /** Asks for the report and the days before it, before the page that shows them is there. */
    askForPulse: async (): Promise<void> => {
      pulse.askAhead();
      pulseDays.askAhead();
    },
    fetchTickRun: () => recordOrNull('meta/tickrun'),
    fetchIdentityReport: () => recordOrNull('meta/identityreport'),
    fetchEgyptProbe: () => recordOrNull('meta/egyptprobe'),
    fetchServerDl: () => recordOrEmpty('meta/serverdl'),
    fetchPulseDays: async () => (await orNull(pulseDays.ask())) ?? {},
    fetchApiUsage: () => recordOrEmpty('meta/apiusage'),

    /** Null if it can't be read, which is not the same as no jobs at all. */
    fetchJobStates: async (): Promise<ServerRecord | null> =>
      nodes.all('meta/jobs').then(
        jobs => recordOr(jobs, {}),
        () => null,
      ),

    fetchHealth: async (): Promise<ServerRecord | null> => {
      const health = await nodes.all('health');
      return isRecord(health) && !health.miss ? health : null;
    },

    fetchPushLog: async (): Promise<ServerRecord[]> =>
      toList<ServerRecord>((await recordOrEmpty('meta/pushlog')).lines),

    /** Whether the server has a key for the video site, and how its last attempt went. */
    fetchYtApiState: async (): Promise<{ probe: ServerRecord | null; keySet: boolean } | null> => {
      try {
        const reads = [nodes.all('meta/ytapi'), nodes.all('meta/videosrc/api')];
        const [probe, keySet] = await Promise.all(reads);
        return { probe: recordOr(probe, null), keySet: keySet === true };
      } catch {
        return null;
      }
    },

    fetchFreshness: async (leagueIds: readonly (number | string)[] = []): Promise<Freshness> => {
      const fixtures = leagueIds
        .filter(isId)
        .map(async id => [String(id), await timeIn(nodes.all(`fixtures/${id}/ts`))]);
      const [tick, live, times] = await Promise.all([
        timeIn(nodes.all('meta/tickrun/ts')),
        timeIn(nodes.all('live/ts')),
        Promise.all(fixtures),
      ]);
      return {
        tick: tick ?? (await timeIn(nodes.all('tickplan/ts'))),
        live,
        fixtures: Object.fromEntries(times),
      };
    },
  };
};
