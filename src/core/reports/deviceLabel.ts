type Marks = readonly (readonly [marks: readonly string[], name: string])[];

/** The first match wins, as most browsers also name the ones that they are based on. */
const BROWSERS: Marks = [
  [['Edg/'], 'Edge'],
  [['OPR/', 'Opera'], 'Opera'],
  [['SamsungBrowser'], 'Samsung'],
  [['Firefox', 'FxiOS'], 'Firefox'],
  [['Chrome', 'CriOS'], 'Chrome'],
  [['Safari'], 'Safari'],
];

const SYSTEMS: Marks = [
  [['Android'], 'Android'],
  [['iPhone', 'iPad', 'iPod'], 'iOS'],
  [['Windows'], 'Windows'],
  [['Mac OS'], 'Mac'],
  [['Linux', 'X11'], 'Linux'],
];

const nameIn = (rows: Marks, userAgent: string): string =>
  rows.find(([marks]) => marks.some(mark => userAgent.includes(mark)))?.[1] ?? 'Other';

/** A device as people know it: "Chrome · Android". */
export const deviceLabel = (userAgent = globalThis.navigator?.userAgent ?? ''): string =>
  `${nameIn(BROWSERS, userAgent)} · ${nameIn(SYSTEMS, userAgent)}`;
