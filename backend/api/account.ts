/*
 * Lets signed-in people delete their account once they repeat their password. Wrong guesses are
 * counted by name and address for as long as the endpoints live, and one set of writes then
 * removes the data and ends all sign-ins.
 */
import { removalOf } from '../accounts/removal';
import { createTries } from '../base/tries';
import { isOwner } from '../database/caller';
import { type MakeEndpoints, refuse, reply } from './endpoint';

/** Deletes the caller's own account, for good. */
export const accountEndpoints: MakeEndpoints = ({ database, accounts, clock }) => {
  const tries = createTries(clock);
  return [
    {
      method: 'POST',
      path: '/api/account',
      who: 'in',
      answer: async ({ body, caller, address }) => {
        const { name } = caller!;
        if (body.action !== 'delete') return refuse(400, 'Unknown request.');
        if (isOwner(caller)) return refuse(403, "The owner's account can't be deleted.");
        const minutes = tries.lockedFor(name, address);
        if (minutes) return refuse(429, `Too many attempts. Try again in ${minutes} min.`);
        // Counted before the slow password check, so that requests arriving together can't all
        // slip past the limit.
        tries.begin(name, address);
        const isRight =
          typeof body.password === 'string' && (await accounts.isPassword(name, body.password));
        if (!isRight) return refuse(403, 'Wrong password.');
        tries.forget(name, address);
        await database.writeAll(removalOf(database, name));
        return reply({ ok: true });
      },
    },
  ];
};
