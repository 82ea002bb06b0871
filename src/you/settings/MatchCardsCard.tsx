import { useState } from 'preact/hooks';
import { cardLayout, setCardLayout } from '../../core/device/deviceSwitches';
import { Choice } from '../../core/ui/Choice';
import { SettingCard } from './SettingCard';

const OPTIONS = [
  ['poster', 'Poster'],
  ['classic', 'Classic'],
] as const;

export function MatchCardsCard() {
  const [layout, show] = useState(() => cardLayout());
  return (
    <SettingCard
      title="Match cards"
      text="Poster shows each club's star player behind the match. Classic is the plain card."
    >
      <Choice
        label="Match cards"
        options={OPTIONS}
        value={layout}
        onChoose={chosen => {
          setCardLayout(chosen);
          show(chosen);
        }}
      />
    </SettingCard>
  );
}
