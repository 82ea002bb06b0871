import { readText } from '../core/device/deviceStorage';
import { raiseRequest } from '../core/page/requests';
import { OPEN_NEWS_EVENT } from '../domain/app/appEvents';
import { type Audience, newChangesSince, whatsNewKey } from '../domain/app/audience';

interface Props {
  name: string;
  level?: Audience;
  className?: string;
}

/** Opens all release notes, and says how many are new to this person. */
export function WhatsNewButton({ name, level = 'helper', className = 'btn small' }: Props) {
  const count = newChangesSince(level, readText(whatsNewKey(name))).length;
  return (
    <button type="button" class={className} onClick={() => raiseRequest(OPEN_NEWS_EVENT)}>
      🆕 What's new{count > 0 && ` (${count})`}
    </button>
  );
}
