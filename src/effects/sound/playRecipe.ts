import { whenAudioRuns, whenUnlocked } from './audioContext';
import { audioLevel, capsMotionOff } from './audioLevel';
import { masterChain } from './masterChain';
import { reverbSend } from './reverb';
import { SOUND_RECIPES, type SoundKind } from './soundRecipes';

/** A moment to build the voices before the first of them starts. */
const LEAD_SECONDS = 0.005;

const start = (kind: SoundKind, lead: number): void => {
  const chain = masterChain();
  if (!chain) return;
  const level = audioLevel();
  SOUND_RECIPES[kind](chain.ctx, chain.input, chain.ctx.currentTime + lead, {
    level,
    send: reverbSend(level),
    gentle: capsMotionOff(),
  });
};

export const playRecipe = (kind: SoundKind): boolean =>
  whenAudioRuns(() => start(kind, LEAD_SECONDS));

/** The built-in goal sound. It never asks for permission to play: a goal comes without a touch. */
export const playGoalFanfare = (): boolean =>
  masterChain() !== null && whenUnlocked(() => start('goal', 0));
