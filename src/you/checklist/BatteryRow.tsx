import type { SetupChecklistItem } from '../../domain/alerts/phoneSetup';
import { ChecklistRow } from './ChecklistRow';
import type { PhoneSetup } from './usePhoneSetup';

interface Props {
  status: SetupChecklistItem['status'];
  phone: PhoneSetup;
}

export function BatteryRow({ status, phone }: Props) {
  return (
    <ChecklistRow status={status} title="Battery: let Trovalo run in the background">
      {status === 'ok' ? (
        <p>Allowed. Battery saving will not hold back Trovalo alerts.</p>
      ) : (
        <>
          <p>
            Battery saving can delay or drop alerts on many phones. Allowing Trovalo costs very
            little battery.
          </p>
          <button type="button" class="btn small primary" onClick={phone.exempt}>
            Allow
          </button>
        </>
      )}
    </ChecklistRow>
  );
}
