/*
 * Runs the match rehearsal and turns its report into one check answer.
 */
import { fail, pass } from '../answers';
import type { SystemCheckDef } from '../check';
import { tool } from '../tool';

const rehearsal = tool(() => import('../../../domain/alerts/rehearseAlerts'));

export default [
  {
    id: 'rehearsal',
    group: 'Rehearsals',
    label: 'Match rehearsal (kick-off, goals, half-time, full time)',
    fix: 'Send me the problem lines shown here: a notification would go to the wrong people or miss a stage.',
    // The rehearsal module is reached through tool() inside run, so its import is requested from
    // here and not written as a static import above.
    run: async () => {
      const { rehearse } = await rehearsal();
      const { ok, problems, timeline } = rehearse();
      // The ok flag alone picks the colour. Apart from the stage count, the pass text is fixed, so
      // it must be kept in step with what rehearse verifies.
      return ok
        ? pass(
            `${timeline.length} stages played; only followers and room watchers were notified, goals carried a picture, the recap named the result`,
          )
        : fail(problems.join('; '));
    },
  },
] satisfies SystemCheckDef[];
