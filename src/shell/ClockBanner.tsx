import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../core/services';

const MINUTE_MS = 60_000;
/** Minutes from which on people miss kick-offs by it. */
const TELLING = 5;

/** How wrong a device's clock is, from server time minus device time; null when it will do. */
const clockFault = (offsetMs: number): string | null => {
  const minutes = Math.round(Math.abs(offsetMs) / MINUTE_MS);
  if (minutes < TELLING) return null;
  const amount = minutes < 60 ? `${minutes} min` : `${Math.round(minutes / 60)} h`;
  return `${amount} ${offsetMs < 0 ? 'fast' : 'slow'}`;
};

/** Cards open and close by the device's clock; the server goes by its own. */
export function ClockBanner({ probe }: Pick<Services, 'probe'>) {
  const [fault, show] = useState<string | null>(null);
  const [isRead, setRead] = useState(false);
  useEffect(() => {
    const check = async (): Promise<void> => show(clockFault(await probe.clockReady()));
    void check();
    const timer = setInterval(check, MINUTE_MS);
    return () => clearInterval(timer);
  }, [probe]);

  if (!fault || isRead) return null;
  return (
    <div class="announcement warn" role="status">
      <p>{`🕒 This device’s clock is ${fault}. Set it right, or matches close at the wrong time.`}</p>
      <button type="button" class="link-btn" onClick={() => setRead(true)}>
        Got it
      </button>
    </div>
  );
}
