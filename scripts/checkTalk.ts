/*
 * Prints the faults that talkFaults finds, each under the file it belongs to, and exits with 1 if
 * any are left, so that a calling script can stop there.
 */
import { LINE_LISTS } from '../src/games/domino/talk/lineLists';
import { talkFaults } from '../src/games/domino/talk/validate';

/** node --import tsx scripts/checkTalk.ts [subject …]: what the table's words still lack. */

const subjects = [...new Set(LINE_LISTS.map(({ subject }) => subject))];
const asked = process.argv.slice(2);
/**
 * A mistyped subject would filter out all the faults and pass as in order, so it ends here with 2.
 */
const unknown = asked.find(subject => !subjects.includes(subject));
if (unknown) {
  console.error(`No subject "${unknown}". There are: ${subjects.join(', ')}`);
  process.exit(2);
}

const faults = talkFaults().filter(({ subject }) => !asked.length || asked.includes(subject));
/**
 * A heading comes only when the file changes, so the faults of one file have to follow each other.
 */
let heading = '';
for (const { subject, lang, at, fault, line } of faults) {
  const file = `lines/${subject}.${lang}.ts`;
  if (file !== heading) console.log(`\n${file}`);
  heading = file;
  console.log(`  ${at}: ${fault}${line ? `\n    ${line}` : ''}`);
}
console.log(faults.length ? `\n${faults.length} faults` : 'All lines are in order.');
process.exitCode = faults.length ? 1 : 0;
