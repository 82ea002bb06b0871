import { OWNER_NAME } from '../../domain/people/owner';

/** How the database, and the server's own system, word it. */
const FULL_DISK = /disk_full|no space left|ENOSPC|EDQUOT/i;

/** What to do when that is the problem, which is neither the rules' fault nor the sign-in's. */
export const fullDiskFix = (problem: unknown): string | undefined =>
  FULL_DISK.test(String(problem))
    ? `The server's disk is full, so nobody can save anything. Sign-in, roles and this phone are fine. ${OWNER_NAME} has to make room on that disk; then press Run again.`
    : undefined;
