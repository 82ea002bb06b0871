import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { fitWords } from '../../card/parts/teamName';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { OptionalPicture } from '../../core/ui/OptionalPicture';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { leagueById } from '../../domain/match/leagues';
import { NightHead } from '../NightHead';
import styles from './ClubHead.module.css';
import type { Cover } from './coverOf';

interface Props {
  title: string;
  crest?: string;
  teamId: number | string;
  club: TeamRecord | null;
  /** Its record is on its way. */
  isWaiting: boolean;
  /** Null until it is known, and where there is none. */
  cover: Cover | null;
  onBack(): void;
  /** What the person can do with the club. */
  children?: ComponentChildren;
}

function CoverPicture({ cover }: { cover: Cover }) {
  const [isShown, show] = useState(false);
  return (
    <OptionalPicture
      class={styles.cover}
      data-kind={cover.kind}
      data-shown={isShown || undefined}
      src={cover.src}
      onLoad={() => show(true)}
    />
  );
}

/** The club's ground at night is the page's sky; titles and controls lie on it. */
export function ClubHead(props: Props) {
  const { title, crest, teamId, club, isWaiting, cover, onBack, children } = props;
  const about = [leagueById(club?.leagueIds[0])?.name, club?.venue].filter(Boolean).join(' · ');
  const sky = (
    <div class={styles.sky} aria-hidden="true">
      {crest && (
        <span class={styles.watermark}>
          <ClubBadge src={crest} id={teamId} name={title} mute size={180} />
        </span>
      )}
      {cover && <CoverPicture key={cover.src} cover={cover} />}
    </div>
  );
  return (
    <NightHead sky={sky}>
      <div class={`page-head ${styles.page}`}>
        <h1>Clubs</h1>
        <p>Posts, fixtures, squad, videos and news</p>
      </div>
      <button type="button" class={`btn ${styles.back}`} onClick={onBack}>
        ← All clubs
      </button>
      <div class={styles.identity} data-unknown={(isWaiting && title === '?') || undefined}>
        <ClubBadge src={crest} id={teamId} name={title} size={92} />
        <div>
          <h2 style={fitWords(title)}>{title}</h2>
          <p>{about}</p>
        </div>
        {children}
      </div>
    </NightHead>
  );
}
