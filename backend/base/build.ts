import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

interface Build {
  id?: string;
  /** The hosted database that its pages use; missing when they use the server that they come from. */
  database?: string;
}

/** What the built page in a folder says about itself; null when there is none. */
export const readBuild = async (folder: string): Promise<Build | null> => {
  try {
    return JSON.parse(await readFile(join(folder, 'version.json'), 'utf8'));
  } catch {
    return null;
  }
};
