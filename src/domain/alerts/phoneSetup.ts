/** What stands between somebody and alerts that come in time. */

type SetupItemId = 'notifications' | 'battery' | 'brand' | 'types' | 'amount';

export interface SetupChecklistItem {
  id: SetupItemId;
  status: 'ok' | 'todo' | 'info';
  /** State of the notifications: "on", "off", "blocked" and so on; null while unknown. */
  state?: string | null;
}

interface Setup {
  notifications?: string | null;
  /** `ok`: the phone gave an answer. `ignoring`: battery saving leaves the app alone. */
  battery?: { ok: boolean; ignoring?: boolean };
  /** Inside the Android app. */
  native?: boolean;
  /** The person followed the steps for the phone's own battery manager. */
  brandDone?: boolean;
}

export interface PhoneBrand {
  key: string;
  label: string;
  /** How this maker's phones introduce themselves to a page. */
  pattern: RegExp;
  steps: string;
}

/** Makers with a battery manager of their own. The first that fits wins. */
export const PHONE_BRANDS: readonly PhoneBrand[] = [
  {
    key: 'samsung',
    label: 'Samsung',
    pattern: /samsung|\bSM-[A-Z]\d{2,}/i,
    steps:
      'Settings > Battery > Background usage limits > Never sleeping apps > add Trovalo. Also switch off "Put unused apps to sleep".',
  },
  {
    key: 'xiaomi',
    label: 'Xiaomi, Redmi or POCO',
    pattern: /xiaomi|redmi|poco|miui|hyperos|\bmi\b/i,
    steps:
      'Settings > Apps > Manage apps > Trovalo: switch Autostart on, then Battery saver > No restrictions.',
  },
  {
    key: 'huawei',
    label: 'Huawei or Honor',
    pattern: /huawei|honor/i,
    steps:
      'Settings > Battery > App launch > Trovalo: choose Manage manually and allow Auto-launch, Secondary launch and Run in background.',
  },
  {
    key: 'oppo',
    label: 'OPPO, Realme or OnePlus',
    pattern: /oppo|realme|oneplus|\b(?:CPH|RMX|LE|HD|IN|KB|GM|NE)\d{4}\b/i,
    steps:
      'Settings > Battery > Trovalo (or App battery management): allow Background activity and Auto launch.',
  },
  {
    key: 'vivo',
    label: 'Vivo or iQOO',
    pattern: /\bvivo\b|iqoo|\bV\d{4}[A-Z]?\b/i,
    steps:
      'Settings > Battery > Background power consumption > Trovalo > Allow. Also allow Autostart in Settings > Apps.',
  },
];

export const detectPhoneBrand = (userAgent?: string | null): string | null =>
  PHONE_BRANDS.find(({ pattern }) => pattern.test(userAgent ?? ''))?.key ?? null;

const notificationStatus = (state: string | null): SetupChecklistItem['status'] => {
  if (state === null) return 'info';
  return state === 'on' ? 'ok' : 'todo';
};

export const setupChecklist = ({
  notifications = null,
  battery = { ok: false },
  native = false,
  brandDone = false,
}: Setup = {}): { items: SetupChecklistItem[]; todo: number } => {
  const items: SetupChecklistItem[] = [
    { id: 'notifications', status: notificationStatus(notifications), state: notifications },
  ];
  if (native && battery.ok) items.push({ id: 'battery', status: battery.ignoring ? 'ok' : 'todo' });
  if (native) {
    items.push({ id: 'brand', status: brandDone ? 'ok' : 'info' }, { id: 'types', status: 'info' });
  }
  items.push({ id: 'amount', status: 'info' });
  return { items, todo: items.filter(({ status }) => status === 'todo').length };
};
