import { readdir } from 'node:fs/promises';
import { type Figures, figureLine } from './figures';

/**
 * `npm run bench`, or `npm run bench titles scene`: prints the measured figures beside their goals.
 * Each file in `scripts/bench` measures one subject and answers named figures.
 */
const folder = new URL('./bench/', import.meta.url);
const asked = process.argv.slice(2);
const subjects = (await readdir(folder))
  .filter(name => name.endsWith('.ts'))
  .map(name => name.slice(0, -'.ts'.length))
  .filter(name => !asked.length || asked.includes(name))
  .sort();

for (const subject of subjects) {
  const { default: measure } = (await import(new URL(`${subject}.ts`, folder).href)) as {
    default(): Promise<Figures>;
  };
  console.log(`\n${subject}`);
  for (const [name, figure] of Object.entries(await measure())) {
    console.log(figureLine(name, figure));
  }
}
process.exit(0);
