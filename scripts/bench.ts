import { readdir } from 'node:fs/promises';

/**
 * `npm run bench`, or `npm run bench titles scene`: prints the measured figures.
 * Each file in `scripts/bench` measures one subject and answers named numbers.
 */
type Bench = () => Promise<Record<string, number>>;

const folder = new URL('./bench/', import.meta.url);
const asked = process.argv.slice(2);
const subjects = (await readdir(folder))
  .filter(name => name.endsWith('.ts'))
  .map(name => name.slice(0, -'.ts'.length))
  .filter(name => !asked.length || asked.includes(name))
  .sort();

const rounded = (value: number): string =>
  value.toLocaleString('en', { maximumFractionDigits: Math.abs(value) < 10 ? 2 : 0 });

for (const subject of subjects) {
  const { default: measure } = (await import(new URL(`${subject}.ts`, folder).href)) as {
    default: Bench;
  };
  console.log(`\n${subject}`);
  for (const [name, value] of Object.entries(await measure())) {
    console.log(`  ${name.padEnd(60)}${rounded(value).padStart(12)}`);
  }
}
process.exit(0);
