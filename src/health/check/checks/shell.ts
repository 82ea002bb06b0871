/*
 * Runs the shell's functions on small made-up inputs and compares what comes back with what the
 * rules demand. Each proof is synchronous, takes no context and can run in any order. Page events,
 * timers and the live listener are replaced by local objects, so nothing here waits or touches the
 * open page. The changelog and navigation proofs also read the app's real lists, so a badly
 * written entry or a page without a group changes their answer.
 */
import { keepAlive } from '../../../core/database/keepAlive';
import { onEscape } from '../../../core/ui/useEscape';
import { isBannerActive, makeBanner, normalizeControls } from '../../../domain/app/appControls';
import {
  filterChangelog,
  NEWEST_CHANGE_ID,
  newChangesSince,
  whatsNewState,
} from '../../../domain/app/audience';
import { CHANGELOG, type ChangelogEntry } from '../../../domain/app/changelog';
import { buildNav, NAV_GROUPS } from '../../../domain/app/navGroups';
import { FEATURES } from '../../../domain/app/pages';
import { HOUR_MS } from '../../../domain/base/time';
import type { UserRecord } from '../../../domain/people/user';
import { applyUserPatch } from '../../../domain/people/userPatch';
import { fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

/* ---- What's new ---- */

/** From this entry on, a line without a tag is for everybody. */
const TAGGED_FROM = 112;
/**
 * Anchored, so a tag counts only at the very start of a line. There is no g flag, which matters
 * because a global pattern would remember its position between calls of test.
 */
const TAG = /^\[(admin|helper)\]/;
const OWNERS_TOOLS = /Control room >|API health/;
const LEAK_LENGTH = 60;
/**
 * Text, like the other recorded values given to whatsNewState. It has to stay behind the newest
 * entry with some news for 'all' after it, or proveFirstVisit fails.
 */
const OLD_ENTRY = '150';

const linesOf = (entries: readonly ChangelogEntry[]): string[] =>
  entries.flatMap(({ added, changed, fixed }) => [...added, ...changed, ...fixed]);

/**
 * Filters the changelog once for each role and compares the three lists, then searches the
 * unfiltered entries for owner's lines that lack a tag.
 */
const proveAudiences = (): CheckAnswer => {
  const [admin, helper, all] = (['admin', 'helper', 'all'] as const).map(level =>
    linesOf(filterChangelog(level)),
  ) as [string[], string[], string[]];
  // A wider role must see at least as many lines as a narrower one. Counts of 10, 8 and 8 are in
  // order, but 10, 8 and 9 are not. Only the lists for helpers and users are searched for
  // left-over tags.
  const isBroken =
    [...all, ...helper].some(line => TAG.test(line)) ||
    all.length > helper.length ||
    helper.length > admin.length;
  if (isBroken) return fail('a tag leaked into what users see, or the counts are not in order');
  // This reads CHANGELOG itself because the tags are still on its lines. Entries below 112 are
  // skipped, since the rule that an untagged line is for everybody does not cover them.
  const leak = linesOf(CHANGELOG.filter(({ id }) => id >= TAGGED_FROM)).find(
    line => OWNERS_TOOLS.test(line) && !TAG.test(line),
  );
  // Only the first such line is reported, cut to 60 characters.
  return leak
    ? fail(`an admin-only line is visible to everyone: ${leak.slice(0, LEAK_LENGTH)}…`)
    : pass(`admin ${admin.length} lines · helper ${helper.length} · user ${all.length}`);
};

/**
 * Compares four kinds of device: nothing recorded, an unreadable record, the newest number and an
 * old number.
 */
const proveFirstVisit = (): CheckAnswer => {
  const isUpToDate = ({ seen, popup }: ReturnType<typeof whatsNewState>): boolean =>
    seen === NEWEST_CHANGE_ID && !popup;
  const fresh = whatsNewState(null);
  const current = whatsNewState(String(NEWEST_CHANGE_ID));
  const behind = whatsNewState(OLD_ENTRY);
  // The save flag is what separates a fresh device from a current one, as both look up to date
  // otherwise. The device that is behind must keep 150 as its seen number and not save, while the
  // pop-up is still due.
  const isRight =
    [fresh, whatsNewState('abc'), current, whatsNewState(null, 'admin')].every(isUpToDate) &&
    fresh.save &&
    !current.save &&
    behind.popup &&
    !behind.save &&
    behind.seen === Number(OLD_ENTRY) &&
    newChangesSince('all', OLD_ENTRY).length > 0;
  return isRight
    ? pass(
        'a device with nothing recorded starts up to date and the number is saved; a device that is up to date shows nothing; a device behind on news that concerns the person still gets the pop-up',
      )
    : fail(
        `new device ${JSON.stringify(fresh)}, up to date ${JSON.stringify(current)}, behind ${JSON.stringify(behind)}`,
      );
};

/* ---- The frame of the page ---- */

const proveBanner = (): CheckAnswer => {
  const now = Date.now();
  // Every moment is counted from the single clock reading above, so expiry can be tested hours
  // ahead without waiting.
  const after = (hours: number): number => now + hours * HOUR_MS;
  // The last argument is a length in hours or 'pin'. With 1, the banner must be on after half an
  // hour and over after two.
  const brief = makeBanner('x', 'info', now, 1);
  const pinned = makeBanner('x', 'info', now, 'pin');
  // A record with only a text and an id, where the id is a time in milliseconds, here 30 hours
  // back. It must count as over although it names no end.
  const { banner: old } = normalizeControls({ banner: { text: 'old', id: String(after(-30)) } });
  const isRight =
    isBannerActive(brief, after(0.5)) &&
    !isBannerActive(brief, after(2)) &&
    isBannerActive(pinned, after(999)) &&
    !isBannerActive(old, now);
  return isRight
    ? pass('1 hour banner ends, pinned stays, old one without a time is gone')
    : fail('banner expiry is wrong');
};

const proveGroups = (): CheckAnswer => {
  const grouped = NAV_GROUPS.flatMap(({ pages }) => pages);
  // indexOf finds the first place of a page, so a later copy sits at a different place. In a, b, a
  // the third item is caught. A page listed three times is caught twice, hence the Set in the
  // message.
  const twice = grouped.filter((page, place) => grouped.indexOf(page) !== place);
  if (twice.length) return fail(`in two groups: ${[...new Set(twice)].join(', ')}`);

  // Pages left out here may lack a group without being reported.
  const visible = FEATURES.filter(
    ({ id, section, hidden }) => section !== 'ADMIN' && !hidden && id !== 'notifications',
  );
  const ungrouped = visible.filter(({ id }) => !grouped.includes(id)).map(({ label }) => label);
  const { items, strip } = buildNav(visible, 'history');
  // Items without a group must be as many as the ungrouped pages, so none got lost or doubled.
  // With 'history' open, one item and a tab in the strip must be active. A missing strip gives
  // undefined and fails too.
  const isBuilt =
    items.filter(({ group }) => !group).length === ungrouped.length &&
    items.filter(({ active }) => active).length === 1 &&
    strip?.tabs.some(({ active }) => active);
  if (!isBuilt) {
    return fail(
      `the group bar did not build correctly: ${JSON.stringify(items.map(({ id }) => id))}`,
    );
  }
  if (!ungrouped.length) {
    return pass(`${NAV_GROUPS.length} groups hold all ${visible.length} pages`);
  }
  // Such a page still has its own item in the bar, so this is a warning and not a failure.
  return warn(
    ungrouped.length === 1
      ? `${ungrouped[0]} has no group, so it shows as an item of its own in the bottom bar. Add it to a group in src/domain/app/navGroups.`
      : `${ungrouped.join(', ')} have no group, so they show as items of their own in the bottom bar. Add them to a group in src/domain/app/navGroups.`,
  );
};

const proveEscape = (): CheckAnswer => {
  // A bare EventTarget is not part of the document, so the keys pressed here do not reach the
  // app's own listeners.
  const page = new EventTarget();
  let closed = 0;
  const stop = onEscape(page, () => {
    closed += 1;
  });
  /** How many times this key closes the pop-up. */
  const press = (key: string): number => {
    // dispatchEvent runs the listeners before it returns, so the difference afterwards is the work
    // of this one key.
    const before = closed;
    page.dispatchEvent(new KeyboardEvent('keydown', { key }));
    return closed - before;
  };
  const others = press('Enter') + press('a');
  const escapes = press('Escape');
  // Has to come between the two Escape presses: the first proves that the listener works, the
  // second that stop removed it.
  stop();
  const late = press('Escape');
  return others === 0 && escapes === 1 && late === 0
    ? pass(
        'Escape calls the close once; other keys do nothing; after the pop-up is gone Escape does nothing',
      )
    : fail(
        `other keys closed it: ${others > 0}, Escape calls: ${escapes}, still listening after it was removed: ${late > 0}`,
      );
};

/* ---- What arrives from the database ---- */

const ACCOUNT: UserRecord = {
  name: 'x',
  leagues: [2021],
  follows: { 57: { goals: true } },
  myTeams: { 2021: [57] },
};

const provePatch = (): CheckAnswer => {
  // One patch mixes four cases: a whole value replaced, a path with a slash that adds one follow,
  // a null that removes one, and an empty object that must leave no myTeams behind.
  const next = applyUserPatch(ACCOUNT, {
    leagues: [2021, 2014],
    'follows/61': { goals: true },
    'follows/57': null,
    myTeams: {},
  });
  const { leagues, follows, myTeams } = next;
  // The last condition looks at the input, not the result. ACCOUNT is shared by every run of this
  // proof, so a patch that wrote into it would spoil the next run.
  const isRight =
    leagues?.join() === '2021,2014' &&
    follows?.[61]?.goals === true &&
    !follows[57] &&
    !myTeams &&
    ACCOUNT.leagues?.length === 1;
  return isRight
    ? pass(
        'a saved change is applied to the open copy of the account without waiting for the live copy',
      )
    : fail(`unexpected result: ${JSON.stringify(next)}`);
};

/**
 * Plays one cancelled listener through keepAlive, with lists that record each attachment and each
 * planned retry.
 */
const proveListener = (): CheckAnswer => {
  const failures: ((error: unknown) => void)[] = [];
  const retries: { run(): void; ms: number }[] = [];
  let told = 0;
  const stop = keepAlive(
    (_, cancelled) => {
      // Keeps the callback that reports a cancel. Each attachment adds one, so the length of the
      // list is the number of times the listener was attached.
      failures.push(cancelled);
      return () => {};
    },
    () => {
      told += 1;
    },
    {
      // Stores the retry and its delay instead of waiting. The number that push returns serves as
      // the timer handle, which is harmless because clear ignores it.
      set: (run, ms) => retries.push({ run, ms }) as unknown as ReturnType<typeof setTimeout>,
      clear: () => {},
    },
  );
  try {
    // The cancel must come first, because it is what plans the retry. Running that retry by hand
    // then makes the second attachment. If a step did not happen, the optional calls do nothing
    // and the counts below show it.
    failures[0]?.(new Error('cancelled'));
    retries[0]?.run();
  } finally {
    stop();
  }
  return failures.length === 2 && told === 1 && retries[0]?.ms === 2000
    ? pass('cancelled once: the page was told, the listener attached again after 2 s')
    : fail(`attached ${failures.length} times, page told ${told} times`);
};

export default [
  feature({
    id: 'newsRoles',
    label: "What's new: each role sees only its own lines",
    run: proveAudiences,
  }),
  feature({
    id: 'bannerExpiry',
    label: 'Announcement banner ends by itself (and pinned stays)',
    run: proveBanner,
  }),
  feature({
    id: 'leagueSaveRefresh',
    label: 'Saving a league, a follow or a setting refreshes the open app at once',
    run: provePatch,
  }),
  feature({
    id: 'navGroups',
    label: 'Bottom bar: every player page belongs to a group (nothing hidden, nothing twice)',
    run: proveGroups,
  }),
  feature({
    id: 'liveKeepAlive',
    label:
      'A live listener that gets cancelled attaches itself again (no frozen screens until reopen)',
    run: proveListener,
  }),
  feature({
    id: 'newsFirstVisit',
    label:
      "What's new: a brand-new account or phone is marked up to date (no history dumped on the welcome tour), and news that comes after still pops up",
    run: proveFirstVisit,
  }),
  feature({
    id: 'escapeClosesPopups',
    label:
      "Pop-ups: the Escape key closes them on a PC (What's new, the Welcome tour and the others), and only the Escape key",
    run: proveEscape,
  }),
] satisfies SystemCheckDef[];
