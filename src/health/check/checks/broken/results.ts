/*
 * Lists deliberately wrong replacements for the functions behind match results: dates, gaps in the
 * history, the results popup and matches stuck on live. Each entry hands broken() an id, a
 * sentence on what goes wrong, a module, the name of one export and the wrong value for it. Some
 * replacements ignore the real function; others call it and spoil one part of its input or output,
 * so the rest of the behaviour stays right.
 */
import { HOUR_MS } from '../../../../domain/base/time';
import * as matchStates from '../../../../domain/match/matchStates';
import * as history from '../../../../domain/picks/history';
import * as recentResults from '../../../../domain/picks/recentResults';
import * as resultGaps from '../../../../domain/picks/resultGaps';
import * as resultsSummary from '../../../../domain/picks/resultsSummary';
import * as recentResultsStore from '../../../../predict/recentResultsStore';
import { broken } from '../../broken';

/**
 * Taken out of the namespace once, at load. The replacements below call these references, so they
 * can't end up calling themselves if the export of that name is exchanged.
 */
const { fillResultGaps } = resultGaps;
const { composeResultsSummary } = resultsSummary;
const { loadResultsSeen } = recentResultsStore;

/**
 * With a count of 3, the wrong revealSchedule gives the times 0, 900 and 1800, each one solo.
 */
export default [
  broken('layoutFixes', 'an empty time is a date', history, 'formatResultDate', (kickOff, ts) =>
    new Date(kickOff || Number(ts)).toDateString(),
  ),
  broken('historyGaps', 'a lost match can be opened', resultGaps, 'fillResultGaps', (rows, clubs) =>
    fillResultGaps(rows, clubs).map(row => ({ ...row, openable: true })),
  ),
  broken('historyGaps', 'the clubs are not asked', resultGaps, 'fillResultGaps', rows =>
    fillResultGaps(rows),
  ),
  broken(
    'resultsPopup',
    'old results are news again',
    recentResults,
    'markResultsSeen',
    seen => seen,
  ),
  broken('resultsPopup', 'every result opens alone', recentResults, 'revealSchedule', count =>
    Array.from({ length: count }, (_, place) => ({ solo: true, at: place * 900 })),
  ),
  broken(
    'resultsPopup',
    'only the first result counts',
    resultsSummary,
    'composeResultsSummary',
    ({ fresh, ...others }, random) =>
      composeResultsSummary({ ...others, fresh: fresh.slice(0, 1) }, random),
  ),
  broken(
    'resultsPopup',
    'all accounts share one memory',
    recentResultsStore,
    'loadResultsSeen',
    (_, storage) => loadResultsSeen('a', storage),
  ),
  broken(
    'stuckLiveRule',
    'a lost match stays live',
    matchStates,
    'isLive',
    matchStates.hasLiveStatus,
  ),
  broken(
    'stuckLiveRule',
    'a match that is over is overdue',
    matchStates,
    'isStale',
    (match, now = Date.now()) => now - matchStates.matchTime(match) > 4 * HOUR_MS,
  ),
];
