import { useState } from 'preact/hooks';
import type { Services } from '../../../core/services';
import { ActionButton } from '../../../core/ui/ActionButton';
import { AskFirst } from '../../../core/ui/AskFirst';
import type { StarCase } from './starCases';

interface Props {
  lead: StarCase;
  starPicks: Pick<Services['starPicks'], 'hide' | 'clear' | 'approve'>;
  me: string;
  /** Stores what was decided. With `movesOn`, the next club takes this one's place. */
  change(save: () => Promise<void>, done: string, movesOn?: boolean): Promise<boolean>;
}

/** What becomes of a club's picture: it stays, or goes. */
export function StarDecision({ lead, starPicks, me, change }: Props) {
  const { club, pick } = lead;
  const { id } = club;
  const [asked, ask] = useState<{ id: string; label: string; act(): Promise<unknown> } | null>(
    null,
  );

  const takeAway = (label: string, save: () => Promise<void>, done: string) => {
    const act = (): Promise<boolean> => change(save, done);
    // This also deletes an uploaded picture, so it asks first.
    return (
      <ActionButton onAct={pick?.blob ? async () => ask({ id, label, act }) : act}>
        {label}
      </ActionButton>
    );
  };

  // The question is about one club, and another may have taken its place.
  if (asked?.id === id) {
    return (
      <AskFirst
        question={`Delete the picture that was uploaded for ${club.name}?`}
        yes={asked.label}
        onYes={() => asked.act().then(() => ask(null))}
        onNo={() => ask(null)}
      />
    );
  }
  return (
    <>
      {takeAway(
        'Hide photo',
        () => starPicks.hide(id, me),
        'Hidden: the card shows the club crest.',
      )}
      {pick && takeAway('Reset', () => starPicks.clear(id, me), 'Back to automatic.')}
      <ActionButton
        class="btn primary"
        onAct={() => change(() => starPicks.approve(id, me), `${club.name}: Approved.`, true)}
      >
        Looks right ✓
      </ActionButton>
    </>
  );
}
