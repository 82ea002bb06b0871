import { Button } from '../screens/Button';
import { type TextName, t } from '../texts/i18n';
import { Panel } from './Panel';
import { TUTORIAL_STEPS, TutorialScene } from './TutorialScene';

/** How to play, in four steps. */
export function TutorialPanel({ step }: { step: number }) {
  const isLast = step === TUTORIAL_STEPS - 1;
  const text = `tut_${step + 1}`;
  return (
    <Panel
      key={step}
      name="tutorial"
      label={t('set_tutorial')}
      title={t(`${text}_t` as TextName)}
      look="tutorial"
      foot={
        <div class="dm-row">
          <Button act={step ? 'tutback' : 'tutskip'} look="ghost">
            {t(step ? 'tut_back' : 'tut_skip')}
          </Button>
          <Button act={isLast ? 'tutgo' : 'tutnext'} look="primary" isFirst>
            {t(isLast ? 'tut_go' : 'tut_next')}
          </Button>
        </div>
      }
    >
      <TutorialScene step={step} />
      <p aria-live="polite">{t(text as TextName)}</p>
      <p class="dm-fine">{t('tut_step', { n: step + 1, m: TUTORIAL_STEPS })}</p>
      <div class="dm-dots" aria-hidden="true">
        {Array.from({ length: TUTORIAL_STEPS }, (_, dot) => (
          <i key={dot} class={dot === step ? 'on' : undefined} />
        ))}
      </div>
    </Panel>
  );
}
