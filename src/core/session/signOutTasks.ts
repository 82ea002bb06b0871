/**
 * What has to happen while somebody is still signed in, such as taking this phone's record off their
 * alerts: the next person on the phone must not get them.
 */

type Task = (name: string) => Promise<unknown>;

const LONGEST_MS = 3000;
const tasks = new Set<Task>();

/** Adds a task to every sign-out; returns the way to remove it. */
export const beforeSignOut = (task: Task): (() => void) => {
  tasks.add(task);
  return () => {
    tasks.delete(task);
  };
};

/** Runs all tasks side by side. Never rejects, and never holds up a sign-out for long. */
export const runSignOutTasks = async (name: string): Promise<void> => {
  const runs = [...tasks].map(async task => task(name));
  if (!runs.length) return;
  const limit = new Promise(resolve => setTimeout(resolve, LONGEST_MS));
  await Promise.race([Promise.allSettled(runs), limit]);
};
