/*
 * Draws one entry of the live feed in one of four layouts: goal, phase, minor play, or key event.
 * The outer list item carries kind, tier, side and freshness as data attributes, and `entryFor`
 * picks the layout inside it. The layouts share small parts for the minute, the club and the
 * replay button, and each of these copes with missing data itself.
 */
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { steady } from '../../core/ui/steady';
import { parseFeedMinute } from '../feed/feedMinute';
import type { FeedItem } from '../feed/mergeFeed';
import { isGoalKind, isReplayable, minuteMark, type TimelineItem } from '../timeline';
import styles from './FeedEntry.module.css';

interface Props {
  item: FeedItem;
  /**
   * Becomes `data-fresh` only when true. A plain false would be written out as the text "false",
   * and every old entry would still carry the attribute.
   */
  isFresh: boolean;
  /** The player's picture, and the club of the entry's side. */
  photo?: string;
  crest?: string;
  club?: string;
  onReplay(item: TimelineItem): void;
}

/** An entry looks as important as it is, and is drawn again only when it says something else. */
export const FeedEntry = steady((props: Props) => {
  const { kind, tier, side } = props.item;
  // The layouts are functions of the module, so an entry that keeps its kind and tier gets the
  // same component again and its elements are updated, not rebuilt.
  const Entry = entryFor(props.item);
  return (
    <li
      class={styles.entry}
      data-kind={kind}
      data-tier={tier}
      data-side={side ?? undefined}
      data-fresh={props.isFresh || undefined}
    >
      <Entry {...props} />
    </li>
  );
});

const entryFor = ({ kind, tier }: FeedItem) => {
  // The kind is asked before the tier, so a goal gets the goal layout whatever its tier. Any tier
  // that is neither phase nor minor ends as a key entry.
  if (isGoalKind(kind)) return GoalEntry;
  if (tier === 'phase') return PhaseEntry;
  return tier === 'minor' ? PlayEntry : KeyEntry;
};

/**
 * A goal kind without a line here would show no title, so this table has to keep up with
 * `isGoalKind`.
 */
const GOAL_TITLES: Readonly<Record<string, string>> = {
  goal: 'GOAL!',
  pen: 'PENALTY SCORED',
  og: 'OWN GOAL',
};

/** Each source writes added time in its own way. */
const minuteOf = ({ minText }: FeedItem): string => {
  const minute = parseFeedMinute(minText);
  // A minute that cannot be parsed is shown as the source wrote it.
  return minute ? minuteMark(minute) : minText;
};

function GoalEntry({ item, photo, crest, club, onReplay }: Props) {
  return (
    <div class={styles.goal}>
      <PlayerPhoto src={photo} name={item.who} size={112} />
      <p class={styles.head}>
        {GOAL_TITLES[item.kind]} <b>{item.who}</b>
        {item.assist && `Assist: ${item.assist}`}
      </p>
      <p class={styles.score}>
        {item.score}
        <small>
          {minuteOf(item)} {item.icon}
        </small>
      </p>
      <p class={styles.text}>{item.text}</p>
      <div class={styles.foot}>
        <Club crest={crest} club={club} />
        <ReplayButton item={item} onReplay={onReplay} />
      </div>
    </div>
  );
}

const CARDS: readonly string[] = ['yellow', 'red'];

function KeyEntry({ item, crest, club, onReplay }: Props) {
  // In a substitution `who` comes on and `who2` goes off. Without a `who` the entry falls back to
  // icon and title, like other events.
  const { kind, icon, who, who2, title } = item;
  // A card differs in three ways: a drawn card whose label is the title replaces the icon, the
  // player's name replaces the title when known, and the club moves under the text to leave the
  // side free for the replay button.
  const isCard = CARDS.includes(kind);
  return (
    <div class={styles.key}>
      <Minute item={item} />
      <div>
        {kind === 'sub' && who ? (
          <>
            <b class={styles.on}>▲ {who}</b>
            <b class={styles.off}>▼ {who2}</b>
          </>
        ) : (
          <b>
            {isCard ? (
              <i class={styles.card} role="img" aria-label={title} />
            ) : (
              <i aria-hidden="true">{icon}</i>
            )}
            {(isCard && who) || title}
          </b>
        )}
        <p>{item.text}</p>
        {isCard && <Club crest={crest} club={club} />}
      </div>
      {isCard ? (
        <ReplayButton item={item} onReplay={onReplay} />
      ) : (
        club && <ClubBadge src={crest} name={club} size={20} />
      )}
    </div>
  );
}

function PhaseEntry({ item }: Props) {
  return (
    <div class={styles.phase}>
      <b>
        {item.icon} {item.title} <span class="numbers">{minuteOf(item)}</span>
      </b>
      <p>{item.text}</p>
    </div>
  );
}

function PlayEntry({ item, crest, club }: Props) {
  const { title, text } = item;
  // For the title "Foul" and the text "Foul by Saka" the rest is " by Saka". It begins with a
  // non-word character, so the bold title runs straight on into it. "Fouls add up" leaves "s add
  // up", which only shares its first letters, so title and whole text are both written.
  const rest = text.slice(title.length);
  // "Foul by …" and "Offside, …" begin with their title already.
  const isTold = text.startsWith(title) && /^\W/.test(rest);
  return (
    <div class={styles.play}>
      <Minute item={item} />
      <p>
        {item.icon} <b>{title}</b>
        {isTold ? rest : ` ${text}`}
      </p>
      {club && <ClubBadge src={crest} name={club} size={16} />}
    </div>
  );
}

function Minute({ item }: Pick<Props, 'item'>) {
  return <span class={styles.minute}>{minuteOf(item)}</span>;
}

function Club({ crest, club }: Pick<Props, 'crest' | 'club'>) {
  if (!club) return null;
  return (
    <span class={styles.club}>
      <ClubBadge src={crest} size={20} />
      {club}
    </span>
  );
}

function ReplayButton({
  item: { raw, title, minText },
  onReplay,
}: Pick<Props, 'item' | 'onReplay'>) {
  // `raw` is the timeline item behind the entry. An entry without one has nothing to replay, and
  // it is `raw`, not the feed item, that goes to the handler.
  if (!raw || !isReplayable(raw)) return null;
  return (
    <button
      type="button"
      class={styles.replay}
      aria-label={`Replay ${title} ${minText}`}
      onClick={() => onReplay(raw)}
    >
      ▶ Replay
    </button>
  );
}
