/*
 * Measures how fast the database answers a read, and finds out which rules are live by trying a
 * write that strict rules refuse. In the second check the usual meaning is turned round: a refusal
 * is the good result and a write that goes through is a warning. The value stored at the tested
 * place is read first, if possible ahead of the run, and handed to the write trial.
 */
import { isPermissionDenied } from '../../../domain/base/isPermissionDenied';
import { pass, warn } from '../answers';
import type { SystemCheckDef } from '../check';
import { asking, early } from '../early';
import { probeWrite, readTestPlace } from '../testValues';

const DATABASE = { group: 'Database' } as const;
/**
 * Exactly 4000 ms still passes; 4001 ms is reported as slow.
 */
const SLOW_MS = 4000;
/** A place that nothing here watches: for watched ones, this device itself has the answer. */
const UNWATCHED = 'app_data/profiles/__check';

const ROLES = 'app_data/roles';
/**
 * One shared early read: the check offers askEarly for starting it and takes the result with
 * answerFor in run.
 */
const stored = early(ctx => readTestPlace(ctx, ROLES));

export default [
  {
    ...DATABASE,
    id: 'dbRead',
    label: 'Database answers',
    fix: 'Check the internet connection, then try again.',
    ...asking(async ({ services }) => {
      const asked = performance.now();
      await services.probe.get(UNWATCHED);
      const ms = Math.round(performance.now() - asked);
      return ms > SLOW_MS ? warn(`slow: ${ms} ms`) : pass(`${ms} ms`);
    }),
  },
  {
    ...DATABASE,
    id: 'rulesMode',
    label: 'Which database rules are live',
    when: ({ isAdmin }) => !isAdmin,
    skipWhy: 'Only a normal helper can test this (the admin is allowed everywhere).',
    askEarly: stored.askEarly,
    run: async ctx => {
      // Stays outside the try block: a refused read must not be mistaken for the refused write
      // that proves strict rules.
      const before = await stored.answerFor(ctx);
      try {
        const answer = await probeWrite(ctx, ROLES, true, before);
        // A failed trial is handed on as it is, or it would be reported as open rules.
        if (answer.status === 'fail') return answer;
      } catch (error) {
        // Other errors, such as no answer, say nothing about the rules, so they go on to the
        // caller.
        if (!isPermissionDenied(error)) throw error;
        return pass('strict rules are live (an admin-only place refused you)');
      }
      return warn(
        'your account could change admin settings: the OLD open rules are live',
        'Expected until the strict rules are published.',
      );
    },
  },
] satisfies SystemCheckDef[];
