/*
 * Tells the player that the room is closed, and why if there is a text for it, with leaving as the
 * one button.
 */
import { Panel } from '../../panels/Panel';
import { Button } from '../../screens/Button';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';

/** Nobody can play on here. */
export function Closed({ desk }: { desk: TableDesk }) {
  const key = `closed_${desk.state.room!.closedReason}` as const;
  // Getting the key itself back means that this reason has no text, and the paragraph is then left
  // out.
  const reason = t(key);
  return (
    <Panel
      title={t('room_closed')}
      foot={
        <Button act="leave" look="primary" isFirst>
          {t('leave')}
        </Button>
      }
    >
      {reason !== key && <p>{reason}</p>}
    </Panel>
  );
}
