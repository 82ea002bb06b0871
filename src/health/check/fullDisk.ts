import { isFullDisk } from '../../domain/base/fullDisk';
import { OWNER_NAME } from '../../domain/people/owner';

/** What to do when that is the problem, which is neither the rules' fault nor the sign-in's. */
export const fullDiskFix = (problem: unknown): string | undefined =>
  isFullDisk(problem)
    ? `The server's disk is full, so nobody can save anything. Sign-in, roles and this phone are fine. ${OWNER_NAME} has to make room on that disk; then press Run again.`
    : undefined;
