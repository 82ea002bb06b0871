import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { ensureBuild, ensurePackages, ROOT, run, tool } from './setup.mjs';

/** `npm test`: types, lint, unit tests, then the journeys through the built app in a real browser. */
ensurePackages({ forTests: true });
const browser = ensureChromium();
const reports = mkdtempSync(join(tmpdir(), 'trovalo-test-'));

const vitest = (name, ...args) => {
  const report = join(reports, `${name}.json`);
  spawnSync(
    process.execPath,
    [
      join(ROOT, 'node_modules/vitest/vitest.mjs'),
      'run',
      '--reporter=default',
      '--reporter=json',
      `--outputFile=${report}`,
      ...args,
    ],
    { cwd: ROOT, stdio: 'inherit', env: { ...process.env, CHROMIUM: browser } },
  );
  try {
    const { numPassedTests, numFailedTests, success } = JSON.parse(readFileSync(report, 'utf8'));
    // A file that can't be loaded fails without a failed test in it.
    return { passed: numPassedTests, failed: numFailedTests || (success ? 0 : 1) };
  } catch {
    return { passed: 0, failed: 1 };
  }
};

console.log('Checking types and style …');
run('npm', ['run', '--silent', 'types']);
tool('biome', ['check', '.', '--log-level=warn']);

const unit = vitest('unit');
ensureBuild();
const journeys = vitest('journeys', '--config', 'vitest.journeys.config.ts');
rmSync(reports, { recursive: true, force: true });

const failed = unit.failed + journeys.failed;
console.log(`${unit.passed + journeys.passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
