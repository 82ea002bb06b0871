import { Button } from '../screens/Button';
import { t } from '../texts/i18n';
import { Panel } from './Panel';

/** Before somebody gives up their seat for good. */
export function LeavePanel() {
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
      <p>{t('leave_sure_text')}</p>
    </Panel>
  );
}
