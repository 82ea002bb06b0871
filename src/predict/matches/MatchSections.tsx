import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { useWardrobe } from '../../card/cardDress';
import type { CardGoals } from '../../card/MatchCard';
import { lazyPage } from '../../core/loading/lazyPage';
import { useFirstOnes } from '../../core/page/useFirstOnes';
import type { Services } from '../../core/services';
import { noteChange } from '../../core/ui/strayTap';
import { counted } from '../../domain/base/counted';
import type { Match, TeamRef } from '../../domain/match/match';
import { canPredict } from '../../domain/match/matchStates';
import { teamShortName } from '../../domain/match/teamShortName';
import { totalPoints } from '../../domain/picks/points';
import type { Picks } from '../usePicks';
import { type CardSetting, MatchSlot } from './MatchSlot';
import { LIVE, type Section } from './matchLists';
import { useGoals } from './useGoals';

const MatchSheet = lazyPage(async () => (await import('../../match/MatchSheet')).MatchSheet);
const StarPhotoModal = lazyPage(
  async () => (await import('../../photos/StarPhotoModal')).StarPhotoModal,
);

/** No card is smaller than this, in px. */
const SMALLEST_CARD = { width: 300, height: 250 };
/** Pictures are loaded for some matches at a time, as the person comes down the list. */
const STEP = 4;
const FIRST_DAYS = 2;
/** Keeps room for scorers who aren't known yet. */
const UNKNOWN: CardGoals = [];

interface Props {
  services: Services;
  sections: readonly Section[];
  picks: Pick<Picks, 'player' | 'pick' | 'lock'>;
  now: number;
  /** The person's name, if they may change the photos on the cards. */
  photoEditor?: string | false;
}

/** How many matches the first screen can hold. */
const fillScreen = (): number =>
  Math.max(1, Math.floor(window.innerWidth / SMALLEST_CARD.width)) *
  Math.ceil(window.innerHeight / SMALLEST_CARD.height);

/** For how many matches pictures are loaded: each costs kilobytes, and most visits end on the first screen. */
const useReached = () => {
  const [far, setFar] = useState(0);
  const [first] = useState(fillScreen);
  const [isScrolled, setScrolled] = useState(false);
  useEffect(() => {
    const note = (): void => setScrolled(true);
    window.addEventListener('scroll', note, { once: true, passive: true });
    return () => window.removeEventListener('scroll', note);
  }, []);
  const onReach = useCallback(
    (place: number) => setFar(before => Math.max(before, place - (place % STEP) + STEP)),
    [],
  );
  return { reached: isScrolled ? Math.max(far, first) : first, onReach };
};

const countText = (matches: readonly Match[]): string =>
  counted(matches.length, 'match', 'matches');

/** The matches, day by day. The cards' pictures and effects begin to load before there are any cards. */
export function MatchSections({ services, sections, picks, now, photoEditor }: Props) {
  const { player, pick, lock } = picks;
  const { reached, onReach } = useReached();
  const dressed = useMemo(
    () => sections.flatMap(({ matches }) => matches).slice(0, reached),
    [sections, reached],
  );
  const wardrobe = useWardrobe(services, dressed);
  // When a match kicks off or ends, it leaves its place, and the others move up.
  const order = useMemo(
    () => sections.flatMap(({ matches }) => matches.map(({ id }) => id)).join(),
    [sections],
  );
  const earlier = useRef('');
  useLayoutEffect(() => {
    // A list that has just appeared, or grown at its end, has moved nothing.
    if (!order.startsWith(earlier.current)) noteChange();
    earlier.current = order;
  }, [order]);
  const goals = useGoals(services.matches, sections.length > 0);
  const [opened, open] = useState<Match | null>(null);
  const [starOf, showStarOf] = useState<TeamRef | null>(null);
  const isEditor = Boolean(photoEditor) && wardrobe.isPoster;

  const { myTeams } = player;
  const { correct } = totalPoints(player);
  const setting = useMemo(
    (): CardSetting => ({
      ...{ wardrobe, myTeams, correct, pick, lock, open, onReach },
      editStar: isEditor ? (match, side) => showStarOf(match[`${side}Team`]) : undefined,
    }),
    [wardrobe, myTeams, correct, pick, lock, isEditor],
  );
  const days = useFirstOnes(sections, FIRST_DAYS);
  const dayClass = wardrobe.isPoster ? 'match-day' : 'match-day classic';
  let place = 0;
  return (
    <>
      {days.map(({ key, title, matches }) => (
        <section
          key={key}
          class={key === LIVE && matches.length > 1 ? `${dayClass} abreast` : dayClass}
          aria-label={title}
        >
          <h2>
            <bdi>{title}</bdi> <small>{countText(matches)}</small>
          </h2>
          <ul>
            {matches.map(match => {
              const made = player.predictions?.[match.id];
              return (
                <MatchSlot
                  key={match.id}
                  match={match}
                  pick={made}
                  canPick={canPredict(match, made, now)}
                  goals={goals ? goals[match.id] : UNKNOWN}
                  setting={setting}
                  place={place++}
                />
              );
            })}
          </ul>
        </section>
      ))}
      {opened && (
        <MatchSheet match={opened} matchesRepo={services.matches} onClose={() => open(null)} />
      )}
      {starOf && photoEditor && (
        <StarPhotoModal
          team={{ id: starOf.id, name: teamShortName(starOf) }}
          star={wardrobe.media.shownStars[starOf.id]}
          pick={wardrobe.media.picks[starOf.id]}
          services={services}
          me={photoEditor}
          onChanged={() => void wardrobe.media.reloadPicks().catch(() => {})}
          onClose={() => showStarOf(null)}
        />
      )}
    </>
  );
}
