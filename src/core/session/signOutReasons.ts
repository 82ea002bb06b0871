import { readRecord } from '../device/deviceStorage';
import { envHint, noteSignOut, SIGNOUT_KEY, type SignOutNote } from './signOutNotes';

/** "You were signed out because …" */
export const WHY_TEXT: Readonly<Record<string, string>> = {
  'by-you': 'you pressed Sign out',
  'no-secure-session':
    'this phone had no saved secure sign-in when the app opened (the browser did not keep it, or it was cleared)',
  'session-ended': 'this sign-in was ended, as happens when the password is changed',
  'refused-with-session': 'the database refused the saved sign-in even after a second try',
  'no-record': 'the account record was not found',
  banned: 'the account is suspended',
  deleted: 'your account was deleted',
};

export const lastSignOut = (): SignOutNote | null => {
  const note = readRecord(SIGNOUT_KEY) as SignOutNote | null;
  return note?.why ? note : null;
};

export const signOutModule = { WHY_TEXT, envHint, lastSignOut, noteSignOut };
