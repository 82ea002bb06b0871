import { useEffect, useState } from 'preact/hooks';
import { Choice } from '../../core/ui/Choice';
import { GFX_MODES, graphics, onGraphicsChange, setGraphicsMode } from '../../effects/graphics';
import { GFX_DESCRIPTIONS, GFX_LABELS } from '../../effects/graphicsTexts';
import { SettingCard } from './SettingCard';

const OPTIONS = GFX_MODES.map(mode => [mode, GFX_LABELS[mode]] as const);

export function GraphicsCard() {
  const [{ mode, preset, reducedMotion }, show] = useState(graphics);
  useEffect(() => onGraphicsChange(show), []);
  return (
    <SettingCard
      title="Graphics"
      text="How much the app draws and animates: shiny cards, light, particles and the lock-in show. Auto chooses for this device."
    >
      <Choice label="Graphics" options={OPTIONS} value={mode} onChoose={setGraphicsMode} />
      <p aria-live="polite">
        {mode === 'auto' && `Auto is using ${GFX_LABELS[preset]} on this device. `}
        {GFX_DESCRIPTIONS[preset]}
        {reducedMotion && " Your phone's “reduce motion” setting is on, so movement stays off."}
      </p>
    </SettingCard>
  );
}
