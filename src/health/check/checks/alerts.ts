import { ALERT_CHANNELS, ALERTS_CHANNEL, channelForTag } from '../../../core/push/alertChannels';
import { batteryPromptDue } from '../../../core/push/promptRules';
import { ALERT_LEVELS, shouldDeliver } from '../../../domain/alerts/alertPrefs';
import { explainSkippedAlert } from '../../../domain/alerts/explainSkippedAlert';
import { messageRoute, notifHashRoute } from '../../../domain/alerts/notificationRoutes';
import { detectPhoneBrand, PHONE_BRANDS, setupChecklist } from '../../../domain/alerts/phoneSetup';
import { ANDROID_APP_ID } from '../../../domain/app/androidApp';
import { buildMinutes, isPublicDownloadLink, parseAppUpdate } from '../../../domain/app/appUpdate';
import { isRecord } from '../../../domain/base/isRecord';
import { addressFrom } from '../../../domain/base/links';
import { toList } from '../../../domain/base/toList';
import type { NotificationPrefs } from '../../../domain/people/user';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { reasonOf } from '../runChecks';

/* ---- Where a tap leads ---- */

const OTHER_SITE = 'https://other.example/page';

const proveTaps = (): CheckAnswer => {
  const prediction = notifHashRoute('/#/predict?m=77');
  const plain = notifHashRoute('/');
  const other = notifHashRoute(OTHER_SITE);
  const isRight =
    prediction === '#/predict?m=77' &&
    [plain, notifHashRoute(''), notifHashRoute(undefined)].every(
      route => route === '#/notifications',
    ) &&
    other === null &&
    messageRoute({ url: '/#/predict?m=77' }) === '#/predict?m=77' &&
    [{ url: '/#/notifications' }, { url: '/' }, {}].every(message => !messageRoute(message));
  return isRight
    ? pass(
        'page links open that page; empty or "/" opens the Notifications page; other websites open nothing; a message in the list is read in place',
      )
    : fail(`prediction ${prediction}, plain ${plain}, other site ${other}`);
};

/* ---- Which alerts arrive, and how ---- */

/** One alert of each kind. */
const TAGS = {
  goal: 'ev:7:goal:1-0:IN_PLAY',
  fullTime: 'ev:7:fulltime:2-1:FINISHED',
  kickOff: 'ev:7:trovalo:0-0:IN_PLAY',
  card: 'ev:card:7:red',
  rem: 'rem:7',
  qp: 'qp:7',
  miss: 'miss:7',
  msg: 'msg:abc',
} as const;

/** Level -> which of these alerts it lets through. */
const LET_THROUGH = {
  all: '11111111',
  fewer: '11001111',
  important: '01000111',
  none: '00000001',
} as const;

/** Which alerts a stored level lets through, whether the app knows that level or not. */
const deliveredAt = (level: string): string => {
  const prefs = { level } as NotificationPrefs;
  return Object.values(TAGS)
    .map(tag => (shouldDeliver(prefs, tag, 1) ? '1' : '0'))
    .join('');
};

const proveLevels = (): CheckAnswer => {
  const wrong = ALERT_LEVELS.flatMap(({ key }) => {
    const delivered = deliveredAt(key);
    const expected = LET_THROUGH[key];
    return delivered === expected ? [] : [`${key} gave ${delivered} instead of ${expected}`];
  });
  const others = [
    ...(shouldDeliver({ pausedUntil: 5 }, TAGS.msg, 1) ? ['a pause did not stop a message'] : []),
    ...(deliveredAt('bogus') === deliveredAt('all')
      ? []
      : ['an unknown level does not fall back to Everything']),
    ...(/alert/i.test(explainSkippedAlert({ level: 'none' }, TAGS.goal, 1) ?? '')
      ? []
      : ['the mute reason does not mention the setting']),
  ];
  return wrong.length || others.length
    ? fail([wrong.join('; ') || 'levels fine', ...others].join('; '))
    : pass(
        'Everything, Fewer, Only important and None each let through exactly the alerts they promise; messages from the team always arrive; Pause still stops everything; the reason shown names the setting',
      );
};

const proveChannels = (): CheckAnswer => {
  const { goal, card, rem, qp, miss, msg } = TAGS;
  const tags = { goal, card, rem, qp, miss, msg, dl: 'dl:x', test: 'test' };
  const picks = Object.fromEntries(
    Object.entries(tags).map(([kind, tag]) => [kind, channelForTag(tag)]),
  );
  const ids = ALERT_CHANNELS.map(({ id }) => id);
  const isRight =
    new Set(ids).size === 4 &&
    ids.length === 4 &&
    !ids.includes(ALERTS_CHANNEL) &&
    Object.values(picks).every(pick => ids.includes(pick)) &&
    picks.goal === 'trovalo_goals' &&
    picks.card === picks.goal &&
    picks.rem === 'trovalo_reminders' &&
    picks.qp === 'trovalo_predict' &&
    picks.miss === picks.qp &&
    picks.msg === 'trovalo_messages';
  return isRight
    ? pass(
        `${ids.length} channels; goals and cards, reminders, predictions and missed picks, and team messages each go to their own; the old single channel is kept only for apps that still use it`,
      )
    : fail(`channel picks: ${JSON.stringify(picks)}`);
};

/* ---- What keeps alerts from a phone ---- */

const browserOn = (model: string): string =>
  `Mozilla/5.0 (Linux; Android 14; ${model}) AppleWebKit/537.36 Chrome/120 Mobile Safari/537.36`;

/** A phone that should be asked about battery saving. */
const ASKED = {
  ok: true,
  ignoring: false,
  granted: true,
  now: 5000,
  snoozedUntil: 0,
  snoozes: 0,
  optedOut: false,
};
const NOT_ASKED = [
  { ignoring: true },
  { granted: false },
  { ok: false },
  { optedOut: true },
  { snoozedUntil: 9000 },
  { snoozes: 3 },
];

const proveChecklist = (): CheckAnswer => {
  const unset = setupChecklist({
    notifications: 'off',
    battery: { ok: true, ignoring: false },
    native: true,
  });
  const done = setupChecklist({
    notifications: 'on',
    battery: { ok: true, ignoring: true },
    native: true,
    brandDone: true,
  });
  const browser = setupChecklist({ notifications: 'on' });
  const todo = [unset, done, browser].map(list => list.todo).join('/');
  const makers = [...['SM-S918B', '2201123G Xiaomi', 'Pixel 8'].map(browserOn), '']
    .map(detectPhoneBrand)
    .join('|');
  const reminder = [{}, ...NOT_ASKED]
    .map(change => batteryPromptDue({ ...ASKED, ...change }))
    .join('|');
  const isRight =
    todo === '2/0/0' &&
    !browser.items.some(({ id }) => id === 'battery' || id === 'brand') &&
    makers === 'samsung|xiaomi||' &&
    PHONE_BRANDS.every(({ steps, label }) => steps && label) &&
    reminder === 'true|false|false|false|false|false|false';
  return isRight
    ? pass(
        'checklist counts 2 fixes when alerts and battery are not set, 0 when they are, none of the phone-only rows in a browser; Samsung and Xiaomi are recognised and every maker has steps; the battery reminder shows only when alerts are allowed, battery saving is on, and it was not put off or switched off',
      )
    : fail(`todo ${todo}; makers ${makers}; reminder ${reminder}`);
};

/* ---- The Android app ---- */

const ANNOUNCED = { code: 500, url: 'https://downloads.example/trovalo.apk' };

const proveUpdate = (): CheckAnswer => {
  const now = Date.now();
  const isRight =
    parseAppUpdate('400', ANNOUNCED) &&
    !parseAppUpdate('500', ANNOUNCED) &&
    !parseAppUpdate('400', { ...ANNOUNCED, url: ANNOUNCED.url.replace('https', 'http') }) &&
    buildMinutes(now + 120_000) > buildMinutes(now);
  return isRight
    ? pass(
        `newer offered, same/older and unsafe links ignored; build number now ${buildMinutes(now)}`,
      )
    : fail('offer rule broke');
};

const hostOf = (link: string): string => addressFrom(link)?.hostname ?? '';

const judgeDownload = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const url = (await services.matches.fetchAppVersion())?.url;
  if (!url) return warn('No Android build has announced itself yet.');
  const link = String(url);
  const host = hostOf(link);
  return isPublicDownloadLink(link)
    ? pass(`Players download from ${host}.`)
    : warn(
        `The link goes to ${host || link}, which asks players to sign in. Set up the public download site (one Cloudflare token).`,
      );
};

const ASSET_LINKS = '/.well-known/assetlinks.json';
const FINGERPRINT = /^[0-9A-F]{2}(:[0-9A-F]{2}){31}$/;

const fingerprintsIn = (statements: readonly unknown[]): unknown[] => {
  const ours = statements
    .map(statement => (isRecord(statement) ? statement.target : null))
    .filter(isRecord)
    .find(target => target.package_name === ANDROID_APP_ID);
  return toList(ours?.sha256_cert_fingerprints).filter(print => FINGERPRINT.test(String(print)));
};

const judgeLinks = async (ctx: CheckContext): Promise<CheckAnswer> => {
  const reply = await ctx.fetch(ASSET_LINKS).catch((error: unknown) => {
    throw new Error(`Could not ask the site: ${reasonOf(error, 100)}`);
  });
  if (reply.status !== 200) {
    return fail(
      `${ASSET_LINKS} answered HTTP ${reply.status} (404 = the rewrite is not deployed; 503 = the database did not answer).`,
    );
  }
  const statements: unknown = await reply.json().catch(() => null);
  if (!Array.isArray(statements)) {
    return fail('The file is not a JSON list, so Android would ignore it.');
  }
  return fingerprintsIn(statements).length
    ? pass(
        'The site names the app and its signing fingerprint. Install the app built AFTER Build 176 once; then a shared game link opens the app.',
      )
    : warn(
        "The site answers correctly but no fingerprint is published yet. The next Android build publishes it (GitHub > Actions: run the app's Android workflow); then install that APK once.",
      );
};

export default [
  feature({
    id: 'apkChannel',
    ...FOR_OWNER,
    label: 'The Android update link opens for everyone, with no GitHub sign-in (admin)',
    fix: 'The repo is private, so the GitHub link asks players to sign in. Set up the public download site (one Cloudflare token), then start the Android build once.',
    ...asking(judgeDownload),
  }),
  feature({
    id: 'appUpdate',
    label:
      'Android app update notice: a newer build is offered with a safe link, an older or equal one is not',
    run: proveUpdate,
  }),
  feature({
    id: 'appLinks',
    label:
      "Shared links open the Android app: the site answers /.well-known/assetlinks.json and an APK build has published the app's signing fingerprint",
    ...asking(judgeLinks),
  }),
  feature({
    id: 'notificationTap',
    label:
      'Alerts: tapping one opens its own page (a prediction alert opens that prediction) and a plain admin message opens the Notifications page, never vanishing',
    run: proveTaps,
  }),
  feature({
    id: 'alertLevels',
    label:
      'Notifications: "How many alerts" (Everything, Fewer, Only important, None) filters the automatic match alerts, and a message from the Trovalo team always arrives',
    run: proveLevels,
  }),
  feature({
    id: 'alertChannels',
    label:
      "Android alerts: every kind of alert has its own Android channel (goals, reminders, predictions, messages), so a kind can be switched off or made silent in Android's own settings",
    run: proveChannels,
  }),
  feature({
    id: 'keepWorking',
    label:
      'Keep Trovalo working (Android): the checklist counts what needs fixing, every phone maker has its own steps, and the battery reminder appears only when it should',
    run: proveChecklist,
  }),
] satisfies SystemCheckDef[];
