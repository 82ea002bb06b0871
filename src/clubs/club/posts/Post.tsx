import type { ComponentChildren } from 'preact';
import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { fitWords } from '../../../card/parts/teamName';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import type { Match, TeamRef } from '../../../domain/match/match';
import { shortName } from '../../../domain/match/shortName';
import { TeamLink } from '../../../football/TeamLink';
import styles from './Post.module.css';

/** Whose posts these are. */
export const PostingClub = createContext<{ id: number | string; name: string; crest?: string }>({
  id: '',
  name: '',
});

interface HeadProps {
  /** What kind of post it is. */
  label: string;
  /** How long ago, in words. */
  time?: string;
}

export function PostHead({ label, time }: HeadProps) {
  const { id, name, crest } = useContext(PostingClub);
  return (
    <header class={styles.head}>
      <ClubBadge src={crest} id={id} name={name} mute size={36} />
      <p>
        <b>{name}</b>
        <span>{time ? `${label} · ${time}` : label}</span>
      </p>
    </header>
  );
}

interface PostProps {
  label?: string;
  class?: string;
  style?: Record<string, string>;
  children: ComponentChildren;
}

export function Post({ label, class: className = '', style, children }: PostProps) {
  return (
    <article class={`card ${styles.post} ${className}`} aria-label={label} style={style}>
      {children}
    </article>
  );
}

/** The other club is one tap away. */
function Side({ team }: { team: TeamRef }) {
  const name = shortName(team.name, team.short);
  const isOwn = team.id === useContext(PostingClub).id;
  return (
    <div>
      <TeamLink id={isOwn ? null : team.id} className={styles.other}>
        <ClubBadge src={team.crest} id={team.id} name={name} mute size={52} />
        <span style={fitWords(name)}>{name}</span>
      </TeamLink>
    </div>
  );
}

/** The two clubs of a match, with its score once there is one. */
export function MatchVs({ match, score }: { match: Match; score?: string }) {
  return (
    <div class={styles.versus}>
      <Side team={match.homeTeam} />
      <b data-score={score ? '' : undefined}>{score ?? 'VS'}</b>
      <Side team={match.awayTeam} />
    </div>
  );
}
