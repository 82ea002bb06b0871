import { useEffect, useLayoutEffect, useMemo, useState } from 'preact/hooks';
import { dressOf, useWardrobe } from '../card/cardDress';
import { MatchCard } from '../card/MatchCard';
import { cardState, isDecided } from '../card/parts/cardState';
import { keepKickOffs } from '../card/parts/kickOffText';
import { pageNow } from '../core/page/pageClock';
import { useRedraw } from '../core/page/useRedraw';
import type { PageProps } from '../core/pageProps';
import { BigCountdown } from '../core/ui/BigCountdown';
import { FloatFailure } from '../core/ui/FloatFailure';
import { PageLink } from '../core/ui/PageLink';
import { noteChange } from '../core/ui/strayTap';
import { useStill } from '../core/ui/useStill';
import { leagueById, myLeagues } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { canPredict, isLive } from '../domain/match/matchStates';
import { isFanLeague, normalizeFollows } from '../domain/people/follows';
import { totalPoints } from '../domain/picks/points';
import { pointsOnOffer } from '../domain/picks/pointsOnOffer';
import { usePicks } from '../predict/usePicks';
import { HeroSkeleton } from './HeroSkeleton';
import './NextMatchHero.css';
import { pickNextMatch } from './pickNextMatch';

const NOT_SAVED = 'Could not save. Check your connection.';
/** After the last touch. */
const REST_MS = 4000;
const NO_MATCHES: readonly Match[] = [];
const TEXTS = { notSaved: NOT_SAVED, notLocked: NOT_SAVED };

function NothingNext({ hasLeagues }: { hasLeagues: boolean }) {
  return (
    <section class="hero hero-empty" aria-label="Next match">
      <p class="kicker">Next match</p>
      <h2>
        {hasLeagues
          ? 'No upcoming match in your leagues yet'
          : 'Pick your leagues to see your next match'}
      </h2>
      <p>
        {hasLeagues
          ? 'As soon as the next fixtures are in, the countdown starts here.'
          : 'Choose the competitions you follow and your next kick-off appears here.'}
      </p>
      <a class="btn primary" href="#/predict">
        {hasLeagues ? 'Open Predict' : 'Choose leagues'}
      </a>
    </section>
  );
}

type Person = Pick<PageProps, 'user' | 'name' | 'services'>;

function Hero({ match, user, name, services }: Person & { match: Match }) {
  const picks = usePicks(services.repo, name, user, TEXTS);
  const { player, error } = picks;
  const shown = useMemo(() => [match], [match]);
  const wardrobe = useWardrobe(services, shown);
  const redraw = useRedraw();
  // It may have taken the place of another match.
  useLayoutEffect(() => noteChange(), []);

  const now = pageNow();
  const live = isLive(match, now);
  const made = player.predictions?.[match.id];
  const canPick = canPredict(match, made, now);
  // A pick that was made before leaves only the wait, and a small clock; one made here leaves the clock as it is.
  const [isWaiting] = useState(isDecided(cardState(match, made, canPick)));
  const league = leagueById(match.leagueId)?.name;
  // When the clock goes, the card moves up: not under a finger.
  const showsClock = useStill(!live, { restMs: REST_MS });
  return (
    <section class={live ? 'hero live' : 'hero'} aria-label="Next match">
      <p class="kicker">
        {live && <span class="hero-dot" />}
        {live ? ' LIVE NOW' : 'Your next match'}
        {league && ` · ${league}`}
      </p>
      {showsClock && (
        <BigCountdown to={match.utcDate} doneText="Kick-off!" onDone={redraw} compact={isWaiting} />
      )}
      <MatchCard
        {...dressOf(wardrobe, match)}
        match={match}
        pred={made}
        canPick={canPick}
        fan={isFanLeague(user, match)}
        ppPreview={pointsOnOffer(match, made?.choice, totalPoints(player).correct)}
        onPick={choice => picks.pick(match, choice)}
        onLock={choice => picks.lock(match, choice)}
        hideCountdown
      />
      <FloatFailure text={error} />
      <nav class="hero-links" aria-label="Next match">
        <a class="btn" href="#/predict">
          🎯 All my matches
        </a>
        <PageLink class="btn" to={`room/${match.leagueId}/${match.id}`}>
          💬 Match room
        </PageLink>
      </nav>
    </section>
  );
}

interface Props extends Person {
  /** Undefined while they load. */
  matches: readonly Match[] | undefined;
}

/** The match to wait for: its countdown, and its card to pick and lock. */
export function NextMatchHero({ matches, user, name, services }: Props) {
  useEffect(() => {
    if (matches) void keepKickOffs(matches, pageNow);
  }, [matches]);
  const next = pickNextMatch(matches ?? NO_MATCHES, {
    followed: Object.keys(normalizeFollows(user)),
    now: pageNow(),
  });
  // Another match may kick off, or this one end: whoever is picking keeps the card.
  const id = useStill(next?.id, { restMs: REST_MS, choice: String(next === null) });
  const match = matches?.find(one => one.id === id) ?? next;
  if (!matches) return <HeroSkeleton />;
  if (!match) return <NothingNext hasLeagues={myLeagues(user).length > 0} />;
  return <Hero key={match.id} match={match} user={user} name={name} services={services} />;
}
