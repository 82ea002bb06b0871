/** The faces that anybody may wear. */
interface AvatarPreset {
  /**
   * "p" and the place in the emoji list, from 1.
   */
  id: string;
  emoji: string;
  /** The gradient behind the emoji. */
  from: string;
  to: string;
}

/**
 * The order fixes the ids, so a new emoji belongs at the end; elsewhere it would shift the later
 * ones.
 */
const AVATAR_EMOJI = '⚽ 🥅 🧤 🏆 👟 🦁 🐺 🦅 🐉 🦊 🐯 🦈 🔥 ⚡ 🌙 🚀 👑 🛡️ 🎯 🧠 🦄 🐻 🦉 🌵';
const AVATAR_GRADIENTS = [
  ['#00e5b4', '#0a7a6b'],
  ['#ff8a3d', '#b3261e'],
  ['#6ea8ff', '#2b3fbf'],
  ['#c77dff', '#5a2d82'],
  ['#ffd166', '#b8860b'],
  ['#ff6b9d', '#8e1b4f'],
] as const;

export const AVATAR_PRESETS: readonly AvatarPreset[] = AVATAR_EMOJI.split(' ').map(
  (emoji, place) => {
    // Gradients repeat after six: the seventh emoji, "p7", gets the first again.
    const [from, to] = AVATAR_GRADIENTS[place % AVATAR_GRADIENTS.length]!;
    return { id: `p${place + 1}`, emoji, from, to };
  },
);

export const presetById = (id: unknown): AvatarPreset | null =>
  AVATAR_PRESETS.find(preset => preset.id === id) ?? null;
