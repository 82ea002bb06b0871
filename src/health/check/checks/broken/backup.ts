import * as backupProof from '../../../../domain/health/backupProof';
import { broken } from '../../broken';

const { proveBackup } = backupProof;

export default [
  broken('backupProof', 'nobody opens the copy', backupProof, 'proveBackup', (read, _, names) =>
    proveBackup(read, read, names),
  ),
  broken('backupProof', 'nobody counts the accounts', backupProof, 'proveBackup', (read, copy) =>
    proveBackup(read, copy),
  ),
];
