import { Component, createRef } from 'preact';
import { useMemo } from 'preact/hooks';
import { dressOf, type Wardrobe } from '../../card/cardDress';
import { type CardGoals, MatchCard } from '../../card/MatchCard';
import type { OnNear } from '../../core/ui/liveWatcher';
import type { Match, Side } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';
import { isFanLeague } from '../../domain/people/follows';
import type { PredictionRecord, UserRecord } from '../../domain/people/user';
import { pointsOnOffer } from '../../domain/picks/pointsOnOffer';
import { mediaMatches } from '../../effects/device';
import type { Picks } from '../usePicks';
import { watchNear } from './nearScreen';

/** The most cards that fit on the first screen: they are drawn at once. */
const FIRST_CARDS = mediaMatches('(min-width: 1000px)') ? 6 : 4;

/** Until the browser has found out where a card is, it takes it to be on the screen. */
const LOOK_MS = 300;

/** What all cards of the list share. */
export interface CardSetting extends Pick<Picks, 'pick' | 'lock'> {
  wardrobe: Wardrobe;
  myTeams: UserRecord['myTeams'];
  /** The account's right picks so far: they raise the points of the next one. */
  correct: number;
  /** Shows everything about a match. */
  open(match: Match): void;
  /** Given to photo editors: opens the photo of a side's star. */
  editStar?(match: Match, side: Side): void;
  /** Is told how far down the list the screen has come. */
  onReach(place: number): void;
}

interface CardProps {
  match: Match;
  pick: PredictionRecord | undefined;
  canPick: boolean;
  goals: CardGoals | undefined;
  setting: CardSetting;
}

function ListedCard({ match, pick, canPick, goals, setting }: CardProps) {
  const { wardrobe, myTeams, correct, editStar } = setting;
  const dress = useMemo(() => dressOf(wardrobe, match), [wardrobe, match]);
  return (
    <MatchCard
      {...dress}
      match={match}
      pred={pick}
      canPick={canPick}
      goals={goals}
      fan={isFanLeague({ myTeams }, match)}
      ppPreview={pointsOnOffer(match, pick?.choice, correct)}
      onPick={choice => setting.pick(match, choice)}
      onLock={choice => setting.lock(match, choice)}
      onOpen={setting.open}
      onStarEdit={editStar && (side => editStar(match, side))}
    />
  );
}

interface Props extends CardProps {
  /** Place in the whole list. */
  place: number;
}

interface Nearness {
  isNear: boolean;
  /** How high the place was when it last left the screen. */
  height: number;
}

/**
 * The place of a match in the list. Its card is there while the place is near the screen; otherwise the
 * two names hold it, so that a list of 500 is as light as one of 10. It is drawn again only when something about
 * this match has changed.
 */
export class MatchSlot extends Component<Props, Nearness> {
  override state: Nearness = { isNear: this.props.place < FIRST_CARDS, height: 0 };
  private readonly slot = createRef<HTMLLIElement>();
  private stopWatching?: () => void;

  override componentDidMount(): void {
    const onNear: OnNear = (isNear, { height }) => {
      this.setState({ isNear, height });
      if (isNear) this.props.setting.onReach(this.props.place);
    };
    const slot = this.slot.current!;
    this.stopWatching = watchNear(slot, onNear, this.state.isNear);
    let isSkipped = false;
    slot.addEventListener('contentvisibilityautostatechange', event => {
      isSkipped = (event as ContentVisibilityAutoStateChangeEvent).skipped;
      if (!isSkipped) setTimeout(() => isSkipped || slot.setAttribute('data-seen', ''), LOOK_MS);
    });
  }

  override componentWillUnmount(): void {
    this.stopWatching?.();
  }

  override shouldComponentUpdate(next: Props, { isNear }: Nearness): boolean {
    const { match, pick, canPick, goals, setting } = this.props;
    if (isNear !== this.state.isNear || next.match !== match) return true;
    const isSame =
      next.pick === pick &&
      next.canPick === canPick &&
      next.goals === goals &&
      next.setting === setting;
    return isNear && !isSame;
  }

  override render({ place, ...card }: Props, { isNear, height }: Nearness) {
    const { id, homeTeam, awayTeam } = card.match;
    const held = height ? `${height}px` : undefined;
    if (isNear) {
      return (
        <li
          ref={this.slot}
          class={place < FIRST_CARDS ? 'match-slot first' : 'match-slot'}
          style={{ '--held': held }}
        >
          <ListedCard {...card} />
        </li>
      );
    }
    return (
      <li
        ref={this.slot}
        class={card.canPick ? 'match-slot far' : 'match-slot far decided'}
        id={`match-${id}`}
        style={{ '--held': held }}
      >
        {`${teamShortName(homeTeam)} – ${teamShortName(awayTeam)}`}
      </li>
    );
  }
}
