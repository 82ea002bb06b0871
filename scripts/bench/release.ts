import { brotliCompressSync } from 'node:zlib';
import { build, type Plugin, type Rolldown } from 'vite';
import { oneWordMore } from '../../tests/support/oneWordMore';
import type { Figures } from '../figures';

const KB = 1024;
const MOST_KB = 20;

/** Where the word is that a release changes. */
const CHANGED: Readonly<Record<string, string>> = {
  'on the page of predictions': '/predict/PredictPage.tsx',
  'on home': '/home/HomePage.tsx',
  'on a match card': '/card/MatchCard.tsx',
  'in a rule': '/domain/match/matchStates.ts',
  'in the match room': '/match/room/MatchRoom.tsx',
  'in the System check': '/health/check/checks/recaps.ts',
  'at the dominoes table': '/games/domino/table/board/Board.tsx',
};

const filesWith = async (...plugins: Plugin[]): Promise<Map<string, string | Uint8Array>> => {
  const built = await build({ logLevel: 'error', plugins, build: { write: false } });
  const { output } = built as Rolldown.RolldownOutput;
  return new Map(
    output.map(file => [file.fileName, file.type === 'chunk' ? file.code : file.source]),
  );
};

/** What a phone that has the last release fetches of the next one, in which one word has changed. */
export default async function release(): Promise<Figures> {
  const before = await filesWith();
  const figures: Figures = {};
  for (const [where, file] of Object.entries(CHANGED)) {
    const after = await filesWith(oneWordMore(file));
    const fresh = [...after].filter(
      ([name]) => name === 'index.html' || (name.startsWith('assets/') && !before.has(name)),
    );
    const bytes = fresh.reduce((sum, [, text]) => sum + brotliCompressSync(text).length, 0);
    figures[`one word more ${where}, KB`] = { is: bytes / KB, most: MOST_KB };
  }
  return figures;
}
