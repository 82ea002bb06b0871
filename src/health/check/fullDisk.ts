import { isFullDisk } from '../../domain/base/fullDisk';
import { OWNER_NAME } from '../../domain/people/owner';

/** What to do if a full disk is the problem, and not the rules or the sign-in. */
export const fullDiskFix = (problem: unknown): string | undefined =>
  isFullDisk(problem)
    ? `The server's disk is full, so nobody can save anything. Sign-in, roles and this phone are fine. ${OWNER_NAME} has to make room on that disk; then press Run again.`
    : undefined;
