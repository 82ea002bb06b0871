import { OWNER_NAME } from '../src/domain/owner';
import { type Accounts, createAccounts, ROUNDS } from './accounts/accounts';
import { createSignInService, type SignInService } from './accounts/signInService';
import { loadSigningKey } from './accounts/signingKey';
import { createTokens } from './accounts/tokens';
import { createAccess } from './database/access';
import { createDatabase, type Database } from './database/database';
import { openLeftWrites } from './database/leftWrites';
import { createDatabaseSocket, type DatabaseSocket } from './database/socket';
import { openTreeStore } from './database/treeStore';
import { lockFolder } from './folderLock';

/** What lies in the data folder, and the services that stand on it. */
export interface Data {
  database: Database;
  accounts: Accounts;
  signInService: SignInService;
  socket: DatabaseSocket;
  close(): Promise<void>;
}

const openServices = async (folder: string, clock: () => number): Promise<Data> => {
  const tree = await openTreeStore(folder);
  const database = createDatabase(tree, clock);
  // Browsers judge the age of a sign-in by their own clock, so game time has no say in it.
  const tokens = createTokens(await loadSigningKey(folder), Date.now);
  const accounts = createAccounts(database, tokens, clock);
  await accounts.ensure(OWNER_NAME);
  const socket = createDatabaseSocket(
    {
      tree,
      access: createAccess(tree, database, clock),
      leftWrites: await openLeftWrites(tree, clock),
      clock,
      callerOf: accounts.callerOf,
      isCurrent: caller => caller.until > Date.now() && accounts.isCurrent(caller),
    },
    ROUNDS,
  );
  const signInService = createSignInService(accounts, tokens);
  return { database, accounts, signInService, socket, close: tree.close };
};

export const openData = async (folder: string, clock: () => number): Promise<Data> => {
  const unlock = await lockFolder(folder);
  try {
    const data = await openServices(folder, clock);
    const close = async (): Promise<void> => {
      await data.close();
      await unlock();
    };
    return { ...data, close };
  } catch (error) {
    await unlock();
    throw error;
  }
};
