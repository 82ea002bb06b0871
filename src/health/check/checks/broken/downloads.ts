import * as counting from '../../../../domain/health/countingDb';
import * as dlBudget from '../../../../domain/health/dlBudget';
import { broken } from '../../broken';

const { countingDb } = counting;
const { downloadLevel, newAlarmSteps } = dlBudget;

export default [
  broken('downloadAlarm', 'it rings every hour', dlBudget, 'newAlarmSteps', bytes =>
    newAlarmSteps(bytes, []),
  ),
  broken('downloadAlarm', 'it does not say what is heavy', dlBudget, 'topAreas', () => []),
  broken('downloadAlarm', 'red comes too late', dlBudget, 'downloadLevel', bytes =>
    downloadLevel(bytes - 1),
  ),
  broken('jobDownloadCount', 'all areas are one', counting, 'countingDb', db => {
    const counted = countingDb(db);
    const stats = () => ({ bytes: counted.stats().bytes, by: { '?': counted.stats().bytes } });
    return { ...counted, stats };
  }),
];
