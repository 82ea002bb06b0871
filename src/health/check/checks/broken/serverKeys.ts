/*
 * Gives two wrong replacements for keyStatusRows: one adds each variable's value to its row, the
 * other counts a value of only spaces as set.
 */
import * as keyStatus from '../../../../domain/health/keyStatus';
import { broken } from '../../broken';

const { keyStatusRows } = keyStatus;

export default [
  broken('serverKeys', 'the values travel along', keyStatus, 'keyStatusRows', (env = {}) =>
    keyStatusRows(env).map(row => ({ ...row, value: env[row.name] })),
  ),
  broken('serverKeys', 'blanks count as a value', keyStatus, 'keyStatusRows', (env = {}) =>
    keyStatusRows(env).map(row => ({ ...row, set: row.set || Boolean(env[row.name]) })),
  ),
];
