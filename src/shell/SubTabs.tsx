import { useRef } from 'preact/hooks';
import { useNavIndicator } from '../core/ui/navIndicator';
import type { SubTabStrip } from '../domain/app/navGroups';

interface Props {
  strip: SubTabStrip | null;
  /** Called when the open tab is chosen again. */
  onSame(): void;
}

/** The other pages of the open group. */
export function SubTabs({ strip, onSame }: Props) {
  const tabs = useRef<HTMLElement>(null);
  useNavIndicator(tabs, strip?.tabs.find(tab => tab.active)?.id ?? '');
  if (!strip) return null;
  return (
    <nav class="subtabs" aria-label={`${strip.label} sections`} ref={tabs}>
      {strip.tabs.map(({ id, label, active }) => (
        <a
          key={id}
          class={`subtab ${active ? 'active' : ''}`}
          href={`#/${id}`}
          aria-current={active ? 'page' : undefined}
          onClick={active ? onSame : undefined}
        >
          {label}
        </a>
      ))}
    </nav>
  );
}
