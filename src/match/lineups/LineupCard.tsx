/*
 * Shows one team's line-up: a heading, the starters on a drawn pitch and the bench as a list. The
 * places come from `layoutLineup` in percent and become CSS positions, while the badges are looked
 * up by player name for starters and bench alike. The pitch or the bench is left out when it has
 * no players.
 */
import { lettersOf } from '../../card/parts/teamName';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { LineupSide } from '../../domain/clubs/lineups';
import type { Side } from '../../domain/match/match';
import { surnameOf } from '../../domain/match/rivalries';
import { layoutLineup } from '../lineupBadges/layoutLineup';
import type { BadgeMap, LineupBadgeCounters } from '../lineupBadges/lineupBadgeCounts';
import { badgeTitle, playerBadges } from '../lineupBadges/playerBadges';
import { PitchVertical } from '../replay/pitch/PitchVertical';
import styles from './LineupCard.module.css';

interface Props {
  team: LineupSide;
  label: string;
  crest?: string;
  /**
   * Has to be keyed by the names as `team` spells them, since they are looked up without folding;
   * a name that isn't there just shows no badges.
   */
  badges: BadgeMap;
  /** The side whose colour the shirts have. */
  side?: Side;
}

/** A team in its formation, the keeper at the bottom, and its bench. */
export function LineupCard({ team, label, crest, badges, side }: Props) {
  // `y` grows from the team's own goal, but CSS `top` from the upper edge, hence `100 - y` below:
  // a keeper at 8 stands at 92%. Players with an equal `y` are one row, and their number goes to
  // the styles as `--row`, next to the length of the surname's letters as `--letters`.
  const placed = layoutLineup(team);
  const bench = team.subs ?? [];
  return (
    <section class={styles.lineup} data-side={side} aria-label={`${label} line-up`}>
      <h3>
        <ClubBadge src={crest} name={label} size={30} />
        {label}
        {team.formation && <span>{team.formation}</span>}
      </h3>
      {placed.length > 0 && (
        <div class={styles.pitch}>
          <PitchVertical />
          <ul>
            {placed.map(({ name, n, img, x, y }) => (
              <li
                key={name}
                style={{
                  left: `${x}%`,
                  top: `${100 - y}%`,
                  '--row': placed.filter(other => other.y === y).length,
                  '--letters': lettersOf(surnameOf(name)),
                }}
              >
                <PlayerPhoto src={img} name={name} size={50} />
                <span class={styles.shirt}>{n}</span>
                <Badges counters={badges[name]} />
                <span class={styles.name} dir="auto">
                  {surnameOf(name)}
                </span>
              </li>
            ))}
          </ul>
        </div>
      )}
      {bench.length > 0 && (
        <>
          <h4>Bench</h4>
          <ul class={styles.bench}>
            {bench.map(({ name, n, img, pos }) => (
              <li key={name}>
                <PlayerPhoto src={img} name={name} size={34} />
                <small class="numbers">{n}</small>
                <span>{name}</span>
                <Badges counters={badges[name]} />
                <small>{pos}</small>
              </li>
            ))}
          </ul>
        </>
      )}
    </section>
  );
}

/**
 * The icons form a single image for assistive technology, which reads the title instead of each
 * emoji. A number is added only above 1, so one goal is a bare ball and two are a ball with a
 * raised 2.
 */
function Badges({ counters }: { counters?: LineupBadgeCounters }) {
  const badges = playerBadges(counters);
  // Without this, a player with no badges would get an image with an empty label.
  if (!badges.length) return null;
  const title = badgeTitle(counters);
  return (
    <span class={styles.badges} role="img" aria-label={title} title={title}>
      {badges.map(({ k, icon, n, own }) => (
        <span key={k} class={own ? styles.own : undefined}>
          {icon}
          {n > 1 && <sup>{n}</sup>}
        </span>
      ))}
    </span>
  );
}
