import { join } from 'node:path';
import { OWNER_NAME } from '../src/domain/people/owner';
import { type Accounts, createAccounts, ROUNDS } from './accounts/accounts';
import { createSignInService, type SignInService } from './accounts/signInService';
import { loadSigningKey } from './accounts/signingKey';
import { createTokens } from './accounts/tokens';
import { type Blobs, openBlobs } from './base/blobs';
import { lockFolder } from './base/folderLock';
import { createAccess } from './database/access';
import { createAmounts } from './database/amounts';
import { createDatabase, type Database } from './database/database';
import { createLeagueCodes } from './database/leagueCodes';
import { createLedger } from './database/ledger';
import { openLeftWrites } from './database/leftWrites';
import { createParcels } from './database/parcels';
import { createRehearsal, type RehearseWrite } from './database/rehearseWrite';
import { createDatabaseSocket, type DatabaseSocket } from './database/socket';
import { openTreeStore } from './database/treeStore';
import { createInTurn, createTurns, type InTurn } from './database/turns';
import { endTornRestore } from './jobs/restore';
import type { Post } from './push/post';
import { openPush, type Push } from './push/push';

/** What lies in the data folder, and the services that are built on it. */
export interface Data {
  database: Database;
  rehearseWrite: RehearseWrite;
  accounts: Accounts;
  signInService: SignInService;
  socket: DatabaseSocket;
  push: Push;
  blobs: Blobs;
  inTurn: InTurn;
  /** To be called when somebody has connected. */
  knock(): void;
  close(): Promise<void>;
}

interface Options {
  clock(): number;
  /** The server's own address. */
  origin: string;
  post?: Post;
}

const openServices = async (folder: string, { clock, origin, post }: Options): Promise<Data> => {
  // The remains of an upload may take up the very space that the database needs.
  const blobs = await openBlobs(join(folder, 'blobs'));
  const tree = await openTreeStore(folder);
  const database = createDatabase(tree, clock);
  // Browsers judge the age of a sign-in by their own clock, so game time doesn't count here.
  const tokens = createTokens(await loadSigningKey(folder), Date.now);
  const accounts = createAccounts(database, tokens, clock);
  await accounts.ensure(OWNER_NAME);
  const access = createAccess(tree, database, clock);
  const amounts = createAmounts(tree, database, clock);
  const leagueCodes = createLeagueCodes(tree, clock);
  const leftWrites = await openLeftWrites(tree, access, clock);
  const writing = { tree, access, amounts, leagueCodes, leftWrites, clock };
  const rehearseWrite = createRehearsal(writing);
  const ledger = createLedger(tree.size);
  const turns = createTurns();
  const socket = createDatabaseSocket(
    {
      ...writing,
      parcels: createParcels(tree),
      ledger,
      turns,
      callerOf: accounts.callerOf,
      isCurrent: caller => caller.until > Date.now() && accounts.isCurrent(caller),
    },
    ROUNDS,
  );
  const signInService = createSignInService(accounts, tokens);
  const push = await openPush({ folder, database, clock, origin, post });
  const close = async (): Promise<void> => {
    await push.close();
    await tree.close();
  };
  return {
    database,
    rehearseWrite,
    accounts,
    signInService,
    socket,
    push,
    blobs,
    inTurn: createInTurn(turns, ledger),
    knock: turns.knock,
    close,
  };
};

export const openData = async (folder: string, options: Options): Promise<Data> => {
  const unlock = await lockFolder(folder);
  try {
    await endTornRestore(folder);
    const data = await openServices(folder, options);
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
