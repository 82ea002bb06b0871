import { Button } from '../screens/Button';
import type { DailyState } from '../screens/screenModel';
import { t } from '../texts/i18n';
import { Panel } from './Panel';

interface Props extends DailyState {
  best: number;
}

/** What today's challenge is, and how earlier ones went. */
export function DailyPanel({ done, res, streak, best }: Props) {
  const line = t('daily_streak_line', { n: streak, b: best });
  const today = done && t(res === 'win' ? 'daily_done_win' : 'daily_done_loss');
  return (
    <Panel
      name="daily"
      title={t('daily_title')}
      foot={
        <div class="dm-row">
          <Button act="closeov" look="ghost">
            {t('close')}
          </Button>
          <Button act="dailygo" look="primary" isFirst>
            {t('daily_start')}
          </Button>
        </div>
      }
    >
      <p>{t('daily_text')}</p>
      <p class="dm-streak">{today ? `${line} · ${today}` : line}</p>
    </Panel>
  );
}
