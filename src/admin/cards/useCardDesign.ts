import { useEffect, useState } from 'preact/hooks';
import { useCardStyles } from '../../card/effects/useCardStyles';
import { pageNow } from '../../core/page/pageClock';
import type { Services } from '../../core/services';
import type { CardScope } from '../../core/stores/cardStyleStore';
import {
  type CardStyle,
  type CardStyleConfig,
  normalizeCardStyle,
  resolveCardStyle,
} from '../../domain/app/cardStyles';
import { sameJson } from '../../domain/base/sameJson';
import type { Match } from '../../domain/match/match';
import { canPredict } from '../../domain/match/matchStates';
import { useAnswer } from '../ui/useAnswer';
import { isSample, SAMPLE_PREVIEW_MATCH } from './labMatches';
import { type Place, placeOf, storedAt } from './scopes';
import { surpriseStyle } from './surprise';

/** What was written, needed until the styles known at that time have been read again. */
interface Written {
  over: CardStyleConfig;
  place: Place;
  style: CardStyle | null;
}

const CHANGED_MEANWHILE =
  'Somebody else has changed this style meanwhile, so nothing was saved. Press again to put yours in its place.';

/**
 * The style that is being designed, and the match that shows it: the next open one, until the editor
 * begins. From then on only the editor's own choice changes it, whatever matches arrive or end.
 */
export const useCardDesign = (
  { cardStyles }: Pick<Services, 'cardStyles'>,
  upcoming: readonly Match[],
  by: string,
) => {
  const [config, reload] = useCardStyles({ cardStyles });
  // The device's copy may be minutes old, and lack another editor's work.
  useEffect(reload, []);
  const [scope, setScope] = useState<CardScope>('special');
  const [held, hold] = useState<Match>();
  const [edited, setEdited] = useState<CardStyle | null>(null);
  const [written, setWritten] = useState<Written>();
  const [answer, say] = useAnswer();

  const preview = held
    ? (upcoming.find(({ id }) => id === held.id) ?? held)
    : (upcoming.find(match => canPredict(match, null, pageNow())) ??
      upcoming[0] ??
      SAMPLE_PREVIEW_MATCH);

  const storedFor = (place: Place): CardStyle | null =>
    written?.over === config && sameJson(written.place, place)
      ? written.style
      : storedAt(config, place);
  const startAt = (place: Place, match: Match): CardStyle =>
    storedFor(place) ?? resolveCardStyle(config, match).style;

  const place = placeOf(scope, preview);
  const start = startAt(place, preview);
  const style = edited ?? start;

  const edit = (next: CardStyle | null): void => {
    hold(preview);
    setEdited(next);
    say('');
  };

  /** Unsaved work is kept if the other scope or match starts from the same style. */
  const turnTo = (match: Match, wanted: CardScope): void => {
    const next = wanted === 'matches' && isSample(match) ? 'special' : wanted;
    if (!sameJson(startAt(placeOf(next, match), match), start)) setEdited(null);
    setScope(next);
    hold(match);
    say('');
  };

  const write = async (next: CardStyle | null, done: string, failed: string): Promise<void> => {
    hold(preview);
    try {
      const seen = storedFor(place);
      if (!(await cardStyles.set(place.scope, place.key, next, by, seen))) {
        reload();
        say(CHANGED_MEANWHILE, 'bad');
        return;
      }
    } catch (error) {
      say(failed, 'bad', error);
      return;
    }
    setWritten({ over: config, place, style: next });
    if (!next) setEdited(null);
    reload();
    say(done);
  };

  return {
    preview,
    style,
    place,
    /** What the match shows to everybody now, and why. */
    worn: resolveCardStyle(config, preview),
    isStored: storedFor(place) !== null,
    isDirty: !sameJson(style, start),
    answer,
    showMatch: (match: Match) => turnTo(match, scope),
    chooseScope: (next: CardScope) => turnTo(preview, next),
    change: (change: Partial<CardStyle>) =>
      edit(normalizeCardStyle({ ...style, ...change }, style)),
    /** Strength, border and colours stay; the effects are the new scene's own. */
    wearScene: (preset: CardStyle['preset']) => {
      const { intensity, c1, c2 } = style;
      edit(normalizeCardStyle({ preset, intensity, c1, c2 }, style));
    },
    surprise: () => edit(surpriseStyle()),
    undo: () => edit(null),
    save: async (): Promise<void> => {
      say('Saving…', 'busy');
      const failed = 'Could not save. Are you signed in securely?';
      await write(style, `✓ Saved for ${place.phrase}`, failed);
    },
    remove: async (): Promise<void> => {
      say('Removing…', 'busy');
      await write(null, '✓ Back to the next level down', 'Could not remove.');
    },
  };
};

export type CardDesign = ReturnType<typeof useCardDesign>;
