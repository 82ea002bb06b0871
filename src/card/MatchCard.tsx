import { Component } from 'preact';
import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { afterPaint } from '../core/loading/afterPaint';
import { pageNow } from '../core/page/pageClock';
import { useRedraw } from '../core/page/useRedraw';
import { BigCountdown } from '../core/ui/BigCountdown';
import { watchLive } from '../core/ui/liveWatcher';
import { type CardStyle, wearsLayer } from '../domain/app/cardStyles';
import type { Star } from '../domain/clubs/stars';
import type { Choice, Match, MatchMark, Side } from '../domain/match/match';
import {
  fullTimeScore,
  isFinished,
  isLive,
  isStale,
  pickOutcome,
  scoreOutcome,
  statusNews,
} from '../domain/match/matchStates';
import type { PredictionRecord } from '../domain/people/user';
import { loadLockEngine, lockFxAllowed } from '../effects/lockLoader';
import { pressCard, releaseCard } from '../effects/lockPress';
import { lockSounds } from '../effects/lockSounds';
import { resultSoundOnce } from '../effects/sound/resultSounds';
import { useClubColors } from '../football/useClubColors';
import { CardBack } from './parts/CardBack';
import { CardFoot } from './parts/CardFoot';
import { CardTop } from './parts/CardTop';
import { cardClasses } from './parts/cardClasses';
import { cardState, isDecided } from './parts/cardState';
import { Picks } from './parts/Picks';
import { Poster } from './parts/Poster';
import { rivalryOf } from './parts/rivalry';
import { sameCard } from './parts/sameCard';
import { Scorers, Teams } from './parts/Teams';
import { teamName } from './parts/teamName';
import { useGoalFlash } from './parts/useGoalFlash';
import { useIsNear } from './parts/useIsNear';
import { useLockMoment } from './parts/useLockMoment';
import { usePointerPlay } from './parts/usePointerPlay';
import { useTappedPick } from './parts/useTappedPick';
import './effects/liveWatcher.css';
import './MatchCard.css';

export type BySide<T> = { readonly [side in Side]?: T | null };
export type CardGoals = readonly (Pick<MatchMark, 'name' | 'side' | 'min' | 'extra'> & {
  kind?: string;
})[];

export interface MatchCardProps {
  match: Match;
  /** The person's pick for this match. */
  pred?: PredictionRecord | null;
  /** Picking is open. */
  canPick: boolean;
  onPick(choice: Choice): void;
  /** Locks the current choice. The card celebrates once that is done, unless the answer is `false`. */
  onLock(choice: Choice): unknown;
  /** Gives the card a button for the match's details. */
  onOpen?: ((match: Match) => void) | null;
  /** The points that the lock button promises. */
  ppPreview?: number;
  /** The pick would earn no points: the person follows teams of their own in this league. */
  fan?: boolean;
  /** An empty list keeps the scorers' room while they are being loaded. */
  goals?: CardGoals | null;
  /** The style that the match wears. */
  fx?: CardStyle | null;
  /** Pictures of the clubs. When given, even without any picture, they make the card a poster. */
  art?: BySide<string> | null;
  stars?: BySide<Star> | null;
  /** The derby's own picture or clip. */
  rivalMedia?: string | null;
  /** Gives each side a button for its star's photo. */
  onStarEdit?: ((side: Side) => void) | null;
  hideCountdown?: boolean;
  /** Whether the effects show a locked card; by default they go by the pick. */
  armed?: boolean;
}

const PLAIN_SEAM = '#9fe8ff';
const CREST_SIZE = { poster: 64, classic: 52 } as const;

/** The time left, or why there is none. */
function Countdown({ match, onKickOff }: { match: Match; onKickOff(): void }) {
  const news = statusNews(match);
  if (news) return <p class="mcard-news">{news}</p>;
  if (isStale(match, pageNow())) return null;
  return (
    <BigCountdown to={match.utcDate} label="" doneText="Kick-off!" onDone={onKickOff} compact />
  );
}

function Card(props: MatchCardProps) {
  const { match, pred, canPick, ppPreview = 1, fan = false, goals, art, stars } = props;
  const { homeTeam, awayTeam } = match;
  const live = isLive(match, pageNow());
  const finished = isFinished(match);
  const score = fullTimeScore(match);
  const state = cardState(match, pred, canPick);
  const isLocked = Boolean(pred?.confirmed);
  const rivalry = useMemo(() => rivalryOf(match), [match]);
  const fx = props.fx && props.fx.preset !== 'clean' ? props.fx : null;

  const colors = useClubColors(match);

  const card = useRef<HTMLElement>(null);
  const redraw = useRedraw();
  // Far from the screen a card is only words, and its clock stands still; near it, the rest is drawn.
  const isNear = useIsNear(card);
  const isGoal = useGoalFlash(match, live);
  const { seal, isTorn, celebrate } = useLockMoment(card, match, props.fx, colors);
  // A card that is decided while somebody looks keeps its height: the next one must not slide under their thumb.
  const [cameDecided] = useState(isDecided(state));
  const isFolded = cameDecided && isDecided(state);
  const { handlers, calm } = usePointerPlay(card, {
    tilts: Boolean(art || fx),
    charges: !isLocked && !finished && !live && fx !== null && wearsLayer(fx.preset, 'charge'),
  });

  useEffect(() => watchLive(card.current), []);
  useEffect(() => {
    resultSoundOnce(match.id, isLocked && pickOutcome(match, pred), finished);
  }, [match.id, state, finished]);

  const { tapped, tell } = useTappedPick(pred?.choice, choice => {
    props.onPick(choice);
    // Loaded now, the scene is there by the time the pick is locked.
    if (props.fx?.lock && canPick && lockFxAllowed()) afterPaint(loadLockEngine);
  });
  const lock = async (): Promise<void> => {
    const choice = tell() ?? pred?.choice;
    if (!choice) return;
    calm();
    // Browsers allow sounds only during the touch itself, which is over when the answer comes.
    lockSounds().unlock();
    pressCard(card.current);
    try {
      if ((await props.onLock(choice)) !== false) await celebrate(choice);
    } finally {
      releaseCard(card.current);
    }
  };

  const names = `${teamName(homeTeam)} vs ${teamName(awayTeam)}`;
  return (
    <article
      ref={card}
      id={`match-${match.id}`}
      class={cardClasses({
        rivalry,
        fx,
        isPoster: Boolean(art),
        hasStars: Boolean(stars?.home || stars?.away),
        isLive: live,
        isGoal,
        isSealed: seal !== null,
        outcome: pickOutcome(match, pred),
      })}
      data-state={state}
      data-folded={isFolded ? (pred?.choice ?? 'unpicked') : undefined}
      data-tilt={art || fx ? undefined : ''}
      aria-label={names}
      style={{
        '--home': colors.home,
        '--away': colors.away,
        '--r1': rivalry?.theme.c1,
        '--r2': rivalry?.theme.c2,
        '--r3': rivalry?.theme.c3,
        '--seal': seal ?? undefined,
      }}
      {...handlers}
    >
      <CardBack
        matchId={match.id}
        rivalry={rivalry}
        rivalMedia={props.rivalMedia}
        fx={fx}
        colors={colors}
        armed={props.armed ?? (isLocked && !isTorn)}
        isNear={isNear}
      />
      <CardTop match={match} isLive={live} />
      {isNear && !live && !finished && !props.hideCountdown && (
        <Countdown match={match} onKickOff={redraw} />
      )}
      {isNear && (
        <Poster
          match={match}
          art={art}
          stars={stars}
          seamColor={rivalry?.theme.c2 ?? PLAIN_SEAM}
          onStarEdit={props.onStarEdit}
        />
      )}
      {isGoal && (
        <div class="mcard-goal" role="status">
          ⚽ GOAL!
        </div>
      )}
      <Teams match={match} score={score} crestSize={CREST_SIZE[art ? 'poster' : 'classic']} />
      {(live || finished) && goals && score && <Scorers goals={goals} score={score} />}
      <Picks
        match={match}
        choice={pred?.choice}
        result={finished && score ? scoreOutcome(score) : null}
        canPick={canPick && !pred?.isSending}
        tapped={tapped}
        onPainted={tell}
      />
      <CardFoot
        state={state}
        match={match}
        pred={pred}
        score={score}
        fan={fan}
        ppPreview={ppPreview}
        onLock={lock}
      />
      {props.onOpen && (
        <button type="button" class="mcard-more" onClick={() => props.onOpen?.(match)}>
          Rivalry <span aria-hidden="true">& details ›</span>
          <span class="visually-hidden">{`and details: ${names}`}</span>
        </button>
      )}
    </article>
  );
}

/**
 * The card on which a match is picked, locked and followed to its result. It is drawn again only when what it
 * shows has changed, so a goal redraws one card of a long list; callbacks may be new each time.
 */
export class MatchCard extends Component<MatchCardProps> {
  private wasLive = false;

  // Preact keeps `props` current even when nothing is drawn, so these always reach the latest callbacks.
  private readonly pick = (choice: Choice): void => this.props.onPick(choice);
  private readonly lock = (choice: Choice): unknown => this.props.onLock(choice);
  private readonly open = (match: Match): void => this.props.onOpen?.(match);
  private readonly editStar = (side: Side): void => this.props.onStarEdit?.(side);

  override shouldComponentUpdate(next: MatchCardProps): boolean {
    return !sameCard(this.props, next) || isLive(next.match, pageNow()) !== this.wasLive;
  }

  override render(props: MatchCardProps) {
    this.wasLive = isLive(props.match, pageNow());
    return (
      <Card
        {...props}
        onPick={this.pick}
        onLock={this.lock}
        onOpen={props.onOpen && this.open}
        onStarEdit={props.onStarEdit && this.editStar}
      />
    );
  }
}
