import { readdir } from 'node:fs/promises';
import { type Figures, figureLine, isMissed } from './figures';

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

// The browsers end along with this program, which would look like a fault of theirs.
process.once('SIGTERM', () => {
  console.log('\n✗ Stopped from outside before it was done');
  process.exit(1);
});

let missed = 0;
for (const subject of subjects) {
  const { default: measure } = (await import(new URL(`${subject}.ts`, folder).href)) as {
    default(): Promise<Figures>;
  };
  console.log(`\n${subject}`);
  // One subject that fails doesn't cost the others' results.
  const figures = await measure().catch((error: Error) => {
    console.log(`  ✗ ${error.message.split('\n', 1)[0]}`);
    missed += 1;
    return {};
  });
  for (const [name, figure] of Object.entries(figures)) {
    console.log(figureLine(name, figure));
    if (isMissed(figure)) missed += 1;
  }
}
console.log(missed ? `\n✗ ${missed} missed` : '\nNothing missed');
process.exit(0);
