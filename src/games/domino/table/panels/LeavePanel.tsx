import { Button } from '../screens/Button';
import { t } from '../texts/i18n';
import { Panel } from './Panel';

interface Props {
  isOnline: boolean;
  isDaily: boolean;
}

/** Asks before somebody gives up their seat, or their game, for good. */
export function LeavePanel({ isOnline, isDaily }: Props) {
  const text = isOnline ? 'leave_sure_text' : isDaily ? 'leave_daily_text' : 'leave_bots_text';
  return (
    <Panel
      role="alertdialog"
      title={t('leave_sure')}
      foot={
        <div class="dm-row">
          <Button act="leave_yes" look="ghost">
            {t('leave')}
          </Button>
          <Button act="stay" look="primary" isFirst>
            {t('stay')}
          </Button>
        </div>
      }
    >
      <p>{t(text)}</p>
    </Panel>
  );
}
