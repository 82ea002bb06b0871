import { readRecord, removeText, tabStorage, writeText } from '../core/device/deviceStorage';
import { buildNav, type LastPages, NAV_GROUPS, type NavGroup } from '../domain/app/navGroups';

/** Kept as long as the browser tab. */
const NAV_LAST_KEY = 'trovalo_nav_last_v1';

export const loadLast = (): LastPages =>
  (readRecord(NAV_LAST_KEY, tabStorage()) ?? {}) as LastPages;

/** The remembered pages after this one was opened; the same object when nothing changes. */
export const rememberPage = (
  last: LastPages,
  page: string,
  groups: readonly NavGroup[] = NAV_GROUPS,
): LastPages => {
  const group = groups.find(({ pages }) => pages.includes(page));
  if (!group || last[group.id] === page) return last;
  const next = { ...last, [group.id]: page };
  writeText(NAV_LAST_KEY, JSON.stringify(next), tabStorage());
  return next;
};

/** The next person on this device has been nowhere yet. */
export const forgetPages = (): void => removeText(NAV_LAST_KEY, tabStorage());

export const navModule = { NAV_GROUPS, buildNav, loadLast, rememberPage };
