import { proveBackup } from '../../../domain/health/backupProof';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

const READ = {
  app_data: {
    users: { anna: { predictions: { 1: { choice: 'W' } } }, ben: { name: 'ben' } },
    push: { anna: { phone: true } },
  },
};
/** Here the second account, the pick and the phone have been lost. */
const DAMAGED = { app_data: { users: { anna: { name: 'anna' } } } };
const NAMES = ['anna', 'ben'];

const proveCopies = (): CheckAnswer => {
  const { ok: good } = proveBackup(READ, structuredClone(READ), NAMES);
  const { ok: changed } = proveBackup(READ, DAMAGED, NAMES);
  const crowd = Array.from({ length: 100 }, (_, place) => `player${place}`);
  const { ok: missing } = proveBackup(READ, READ, crowd);
  return good && !changed && !missing
    ? pass('same data accepted; changed copy and missing accounts refused')
    : fail(`good ${good}, changed ${changed}, missing ${missing}`);
};

export default [
  feature({
    id: 'backupProof',
    label: 'Backup proof without a second download: a changed copy or a missing account is caught',
    run: proveCopies,
  }),
] satisfies SystemCheckDef[];
