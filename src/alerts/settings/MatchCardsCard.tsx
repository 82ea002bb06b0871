import { useState } from 'preact/hooks';
import { cardLayout, setCardLayout } from '../../core/deviceSwitches';
import { Choice } from '../../core/ui/Choice';

const OPTIONS = [
  ['poster', 'Poster'],
  ['classic', 'Classic'],
] as const;

export function MatchCardsCard() {
  const [layout, show] = useState(() => cardLayout());
  return (
    <section class="card setting">
      <h2>Match cards</h2>
      <p>Poster shows each club's star player behind the match. Classic is the plain card.</p>
      <Choice
        label="Match cards"
        options={OPTIONS}
        value={layout}
        onChoose={chosen => {
          setCardLayout(chosen);
          show(chosen);
        }}
      />
    </section>
  );
}
