import { OptionalPicture } from '../../core/ui/OptionalPicture';
import { OutsideLink } from '../../core/ui/OutsideLink';
import { PageLink } from '../../core/ui/PageLink';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { counted } from '../../domain/base/counted';
import { squadStats } from '../../domain/clubs/clubs';
import type { TeamArt, TeamRecord } from '../../domain/clubs/footballRecords';
import type { SeasonSum } from '../../domain/clubs/seasonSum';
import { leagueById } from '../../domain/match/leagues';
import { playerRoute } from '../players/playerRoute';
import styles from './ClubAbout.module.css';
import { siteHost } from './formats';
import type { ScorerStats } from './useClubData';

const MOST_SCORERS = 5;

interface Props {
  club: TeamRecord;
  leagueIds: readonly number[];
  art: TeamArt | null;
  stats: ScorerStats | null;
}

type Fact = readonly [label: string, value: string | number | null | undefined | false];

const factsOf = (club: TeamRecord, leagueIds: readonly number[]): readonly Fact[] => {
  const { players, avgAge, nationalities } = squadStats(club.squad);
  return [
    ['Stadium', club.venue],
    ['Capacity', club.capacity && Number(club.capacity).toLocaleString('en')],
    ['Founded', club.founded],
    ['Club colours', !club.colors?.startsWith('#') && club.colors],
    ['Address', club.address],
    ['Competitions', leagueIds.flatMap(id => leagueById(id)?.name ?? []).join(', ')],
    ['Players', players],
    ['Average age', avgAge?.toFixed(1)],
    ['Nationalities', nationalities],
  ];
};

const clubScorers = (club: TeamRecord, stats: ScorerStats | null): SeasonSum[] => {
  const players = new Set(club.squad.map(player => String(player.id)));
  return [...(stats?.values() ?? [])]
    .filter(({ playerId, goals }) => goals > 0 && players.has(String(playerId)))
    .sort((a, b) => b.goals - a.goals);
};

function Coach({ coach }: Pick<TeamRecord, 'coach'>) {
  if (!coach?.name) return null;
  return (
    <section class={`card ${styles.coach}`}>
      <PlayerPhoto src={coach.photo} name={coach.name} size={64} />
      <p>
        <small>Head coach</small>
        <b>{coach.name}</b>
        {coach.nationality && <span>{coach.nationality}</span>}
      </p>
    </section>
  );
}

function Info({ club, leagueIds }: Pick<Props, 'club' | 'leagueIds'>) {
  const facts = factsOf(club, leagueIds).filter(([, value]) => value);
  const host = siteHost(club.website);
  return (
    <section class={`card ${styles.info}`}>
      <h3>Club info</h3>
      {facts.length || host ? (
        <dl>
          {facts.map(([label, value]) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
          {host && (
            <div>
              <dt>Website</dt>
              <dd>
                <OutsideLink href={club.website}>{host}</OutsideLink>
              </dd>
            </div>
          )}
        </dl>
      ) : (
        <p class="muted">No club details saved yet.</p>
      )}
    </section>
  );
}

interface ScorersProps {
  clubId: number | string;
  scorers: readonly SeasonSum[];
}

function TopScorers({ clubId, scorers }: ScorersProps) {
  if (!scorers.length) return null;
  return (
    <section class={`card ${styles.scorers}`}>
      <h3>Top scorers</h3>
      <ol>
        {scorers.slice(0, MOST_SCORERS).map(({ playerId, name, goals }) => (
          <li key={playerId} style={{ '--part': goals / scorers[0]!.goals }}>
            <PageLink to={playerRoute(clubId, playerId)}>
              <span>{name}</span>
              <b>{counted(goals, 'goal')}</b>
            </PageLink>
          </li>
        ))}
      </ol>
    </section>
  );
}

export function ClubAbout({ club, leagueIds, art, stats }: Props) {
  return (
    <div class={styles.about}>
      <div>
        <Coach coach={club.coach} />
        <Info club={club} leagueIds={leagueIds} />
      </div>
      <div>
        <OptionalPicture
          class={styles.stadium}
          src={art?.stadiumPhoto}
          alt={club.venue || 'Stadium'}
        />
        <TopScorers clubId={club.id} scorers={clubScorers(club, stats)} />
      </div>
    </div>
  );
}
