import { withDeadline } from '../line/withDeadline';
import { type PushStore, QUIET_WRITE } from '../stores/pushStore';

/** Without a connection, nobody should wait long for this, as it changes nothing on the device itself. */
const PATIENCE_MS = 3000;

/** Takes a device that is to get no more alerts off the server's list. Never rejects. */
export const forgetDevice = (push: PushStore, name: string, id: string): Promise<void> =>
  withDeadline(push.remove(name, id, QUIET_WRITE), PATIENCE_MS).catch(() => {});
