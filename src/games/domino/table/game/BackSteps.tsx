import { useBackCloses } from '../../../../core/ui/useBackCloses';
import type { Shell } from './shell';

interface StepProps {
  /** What "Back" does here. */
  onBack(): void;
  /** Called before a link leaves the page, where something would be lost with it. */
  onLink?: (follow: () => void) => void;
}

export function BackStep({ onBack, onLink }: StepProps) {
  useBackCloses(onBack, { onLink });
  return null;
}

/** What "Back" undoes, one step after another, from the menu up to where the player is. */
const stepsOf = (shell: Shell): StepProps[] => {
  const { set, state } = shell;
  const { view, kind, panel, isLeaving } = state;
  const steps: StepProps[] = [];
  if (view === 'game') {
    steps.push({ onBack: () => shell.leadAway(), onLink: shell.leadAway });
  } else if (view !== 'menu') steps.push({ onBack: () => set({ view: 'menu' }) });
  if (view === 'setup' && kind === 'online') steps.push({ onBack: () => set({ view: 'online' }) });
  // A table on this device has no lobby: its file is still on the way.
  if (view === 'lobby') {
    steps.push({ onBack: shell.room.mode === 'local' ? shell.leave : shell.stepOut });
  }
  if (panel) steps.push({ onBack: () => set({ panel: null }) });
  if (panel?.name === 'tutorial') {
    for (let step = 0; step < panel.step; step += 1) {
      steps.push({ onBack: () => set({ panel: { ...panel, step } }) });
    }
  }
  if (isLeaving) steps.push({ onBack: shell.stay });
  return steps;
};

export function BackSteps({ shell }: { shell: Shell }) {
  return stepsOf(shell).map((step, at) => <BackStep key={at} {...step} />);
}
