/*
 * Feeds made-up server settings to the key list and proves that it reports names and states
 * without carrying a value.
 */
import { keyStatusRows, keySummary, SERVER_KEYS } from '../../../domain/health/keyStatus';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

/** Stands for the values that must stay on the server. */
const MARKER = 'never-shown';

const proveKeys = (): CheckAnswer => {
  // FD_KEY and RAPIDAPI_KEYS are alternate names, expected back as FOOTBALLDATA_KEY and
  // RAPIDAPI_KEY. The blank CRON_SECRET must count as missing, which leaves three keys set.
  const rows = keyStatusRows({
    FIREBASE_SERVICE_ACCOUNT: MARKER,
    FD_KEY: MARKER,
    RAPIDAPI_KEYS: MARKER,
    CRON_SECRET: '   ',
  });
  const { set, missingNeeded } = keySummary(rows);
  const isSet = (wanted: string): boolean => rows.find(({ name }) => name === wanted)?.set === true;
  // Searches the whole serialised result, so the marker is found in whatever field it might turn
  // up.
  const isLeaked = JSON.stringify(rows).includes(MARKER);
  // Every known key needs a row, including those that were not supplied, and exactly one needed
  // key may be missing.
  const isRight =
    !isLeaked &&
    rows.length === SERVER_KEYS.length &&
    ['FIREBASE_SERVICE_ACCOUNT', 'FOOTBALLDATA_KEY', 'RAPIDAPI_KEY'].every(isSet) &&
    !['CRON_SECRET', 'SPORTSAPIPRO_KEY'].some(isSet) &&
    missingNeeded.length === 1 &&
    set === 3;
  return isRight
    ? pass(
        `${rows.length} keys listed by name; alternate names count; a blank value counts as missing; no value is carried`,
      )
    : fail(
        `rows ${rows.length}, set ${set}, needed missing ${missingNeeded.map(({ name }) => name).join()}, leaked ${isLeaked}`,
      );
};

export default [
  feature({
    id: 'serverKeys',
    label:
      'Tech health: the server keys list says set or missing by name, accepts the alternate names, and never carries a value',
    run: proveKeys,
  }),
] satisfies SystemCheckDef[];
