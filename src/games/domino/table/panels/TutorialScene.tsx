import type { ComponentChildren } from 'preact';
import { t } from '../texts/i18n';
import { TilePicture } from '../tiles/TilePicture';

interface PieceProps {
  a: number;
  b: number;
  lying?: boolean;
  look?: string;
}

function Piece({ a, b, lying, look }: PieceProps) {
  return (
    <span class={`dm-tile ${lying ? 'lying' : ''} ${look ?? ''}`}>
      <TilePicture a={a} b={b} upright={!lying} />
    </span>
  );
}

/** What each step explains, laid out as it looks at the table. */
const SCENES: readonly (() => ComponentChildren)[] = [
  () => (
    <>
      <i class="gone" />
      <i class="gone" />
      <i class="gone" />
      <Piece a={3} b={5} look="ok" />
    </>
  ),
  () => (
    <>
      <Piece a={6} b={6} />
      <Piece a={6} b={4} lying />
      <Piece a={4} b={1} lying look="ok" />
    </>
  ),
  () => (
    <>
      <Piece a={1} b={3} look="no" />
      <Piece a={0} b={2} look="no" />
      <b class="said">{t('said_pass')}</b>
    </>
  ),
  () => (
    <>
      <i class="chair us top" />
      <i class="chair them left" />
      <i class="cloth" />
      <i class="chair them right" />
      <i class="chair us" />
    </>
  ),
];

export const TUTORIAL_STEPS = SCENES.length;

export function TutorialScene({ step }: { step: number }) {
  return (
    <div class={`dm-scene s${step + 1}`} aria-hidden="true">
      {SCENES[step]?.()}
    </div>
  );
}
