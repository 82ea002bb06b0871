/*
 * Lists deliberately wrong replacements for the parts around the pages: news, banner, menu, saved
 * user changes, the keep-alive of live data and the Escape key. Functions, and also plain data
 * such as CHANGELOG and NAV_GROUPS, are replaced by name through their module.
 */
import * as keeping from '../../../../core/database/keepAlive';
import * as escaping from '../../../../core/ui/useEscape';
import * as appControls from '../../../../domain/app/appControls';
import * as audience from '../../../../domain/app/audience';
import * as changelog from '../../../../domain/app/changelog';
import * as nav from '../../../../domain/app/navGroups';
import * as userPatch from '../../../../domain/people/userPatch';
import { broken } from '../../broken';

const { isBannerActive } = appControls;
const { filterChangelog, NEWEST_CHANGE_ID, whatsNewState } = audience;
const { CHANGELOG } = changelog;
const { buildNav, NAV_GROUPS } = nav;
const { keepAlive } = keeping;
const { applyUserPatch } = userPatch;

/**
 * Keeps the other fields of the first changelog entry and changes only its lines: one line about a
 * control room page, with nothing in it that says who may read it.
 */
const TOLD_TO_ALL = {
  ...CHANGELOG[0]!,
  added: ['Control room > Pages: switch a page off for everybody.'],
};

/**
 * In the 'what was removed stays' case null marks a removal, so a patch of { a: null, b: 2 }
 * reaches applyUserPatch as { b: 2 }. The silent keepAlive gets a timer whose set() never runs its
 * callback, so no retry that waits for it can happen.
 */
export default [
  broken('newsRoles', 'helpers read less than players', audience, 'filterChangelog', level =>
    level === 'helper' ? [] : filterChangelog(level),
  ),
  broken('newsRoles', "a line on the owner's tools has no tag", changelog, 'CHANGELOG', [
    TOLD_TO_ALL,
  ]),
  broken('bannerExpiry', 'it stays for ever', appControls, 'isBannerActive', Boolean),
  broken('bannerExpiry', 'a pinned one ends', appControls, 'isBannerActive', (banner, now) =>
    isBannerActive(banner && { ...banner, pinned: false }, now),
  ),
  broken(
    'leagueSaveRefresh',
    'the page waits for its copy',
    userPatch,
    'applyUserPatch',
    user => user,
  ),
  broken(
    'leagueSaveRefresh',
    'what was removed stays',
    userPatch,
    'applyUserPatch',
    (user, patch) =>
      applyUserPatch(
        user,
        Object.fromEntries(Object.entries(patch as object).filter(([, value]) => value !== null)),
      ),
  ),
  broken('navGroups', 'a page stands in two groups', nav, 'NAV_GROUPS', [
    ...NAV_GROUPS,
    { id: 'more', label: 'More', icon: '⋯', pages: ['home'] },
  ]),
  broken('navGroups', 'no item is lit', nav, 'buildNav', pages => buildNav(pages, 'nowhere')),
  broken('liveKeepAlive', 'a cancelled one stays silent', keeping, 'keepAlive', (attach, onError) =>
    keepAlive(attach, onError, { set: () => 0 as never, clear: () => {} }),
  ),
  broken(
    'newsFirstVisit',
    'the whole history pops up',
    audience,
    'whatsNewState',
    (stored, level) => whatsNewState(stored || '1', level),
  ),
  broken('newsFirstVisit', 'news never pops up', audience, 'whatsNewState', () => ({
    seen: NEWEST_CHANGE_ID,
    save: false,
    popup: false,
  })),
  broken('escapeClosesPopups', 'any key closes it', escaping, 'onEscape', (target, close) => {
    // The listener is close itself, with no look at the key. The same reference goes to
    // removeEventListener, which needs it to find the listener.
    target.addEventListener('keydown', close);
    return () => target.removeEventListener('keydown', close);
  }),
  broken('escapeClosesPopups', 'it listens for ever', escaping, 'onEscape', (target, close) => {
    // Here the key is tested, so the clean-up is the only thing wrong.
    target.addEventListener('keydown', event => {
      if ((event as KeyboardEvent).key === 'Escape') close();
    });
    // The caller still gets a function to call, but the listener stays on the target and a later
    // Escape calls close again.
    return () => {};
  }),
];
