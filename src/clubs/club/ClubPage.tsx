import { useMemo, useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { useVisitState } from '../../core/ui/useVisitState';
import { applyClubFacts } from '../../domain/clubs/clubFacts';
import type { Match } from '../../domain/match/match';
import { shortName } from '../../domain/match/shortName';
import type { UserRecord } from '../../domain/people/user';
import { clubColorVars, NIGHT } from '../../football/clubColor';
import { useClubColor } from '../../football/useClubColors';
import { SectionTabs } from '../SectionTabs';
import { ClubFollow } from './ClubFollow';
import { ClubHead } from './ClubHead';
import styles from './ClubPage.module.css';
import { ClubSections } from './ClubSections';
import { CLUB_TABS, type ClubTab } from './clubTabs';
import { coverOf } from './coverOf';
import { OfficialLinks } from './OfficialLinks';
import { Snapshot } from './Snapshot';
import { type ClubArtStore, useClubBanner } from './useClubBanner';
import { type ClubMatchesRepo, type OpenTeam, useClubData } from './useClubData';

const MatchSheet = lazyPage(async () => (await import('../../match/MatchSheet')).MatchSheet);
const ClubBannerEditor = lazyPage(
  async () => (await import('./ClubBannerEditor')).ClubBannerEditor,
);

export interface ClubServices {
  matchesRepo: ClubMatchesRepo & Services['matches'];
  repo: Pick<Services['repo'], 'setFollow'> | null;
  social: Services['social'] | null;
  photoFlags: Services['photoFlags'] | null;
  playerPhotos: Services['playerPhotos'] | null;
  clubArt: ClubArtStore | null;
  clubFacts: Pick<Services['clubFacts'], 'fetch'> | null;
}

interface Props extends ClubServices {
  team: OpenTeam;
  onBack(): void;
  user: UserRecord | null;
  name: string | null;
  canEditPhotos: boolean;
}

/** Everything that there is to know about one club, in its colours. */
export function ClubPage(props: Props) {
  const { team, onBack, matchesRepo, repo, clubArt, clubFacts, user, name, canEditPhotos } = props;
  const data = useClubData(matchesRepo, team);
  const { banner, isKnown, reload } = useClubBanner(clubArt, team.id);
  const facts = useLoaded(clubFacts && (() => clubFacts.fetch(team.id)), [clubFacts, team.id]);
  const club = useMemo(
    () => data.club && applyClubFacts(data.club, facts.value),
    [data.club, facts.value],
  );
  const [tab, openTab] = useVisitState<ClubTab>('clubTab', 'posts');
  const [match, openMatch] = useState<Match | null>(null);

  const ownColor = useClubColor(club ?? team);
  const color = club || (data.status !== 'loading' && team.crest) ? ownColor : NIGHT;
  const title = shortName(club?.name ?? team.name, club?.short ?? team.short);
  const crest = club?.crest ?? team.crest;
  // The cover is drawn once, when it is known whether somebody uploaded one.
  const isCoverKnown =
    isKnown && (banner !== null || !(data.status === 'loading' || data.isGathering));

  return (
    <article
      class={styles.club}
      style={clubColorVars(color)}
      aria-label={title === '?' ? 'Club' : title}
    >
      <ClubHead
        title={title}
        crest={crest}
        teamId={team.id}
        club={club}
        isWaiting={data.status === 'loading'}
        cover={isCoverKnown ? coverOf(banner, data.art) : null}
        onBack={onBack}
      >
        {repo && name && <ClubFollow repo={repo} name={name} user={user} teamId={team.id} />}
      </ClubHead>
      {canEditPhotos && clubArt && name && (
        <ClubBannerEditor
          clubArt={clubArt}
          team={{ id: team.id, name: title }}
          me={name}
          has={banner !== null}
          onChanged={reload}
        />
      )}
      {data.status === 'loading' && (
        <Skeleton blocks={[52, 46, 240, 120]} label="Loading the club" />
      )}
      {data.status === 'error' && (
        <LoadFailed text="Could not load this club." onRetry={data.retry} />
      )}
      {data.status === 'ready' && (
        <div class={styles.facts}>
          {data.isGathering ? (
            <Skeleton blocks={[52]} label="Loading the table" />
          ) : (
            <Snapshot teamId={team.id} matches={data.matches} table={data.rows} />
          )}
          <OfficialLinks name={title} links={data.art?.links} />
        </div>
      )}
      {data.status === 'ready' && !club && (
        <Notice icon="🏟️" text="Club details have not been loaded yet." />
      )}
      {club && (
        <>
          <SectionTabs<ClubTab> tabs={CLUB_TABS} tab={tab} onPick={openTab} label="Club sections" />
          <div role="tabpanel" aria-label={CLUB_TABS.find(([id]) => id === tab)![1]}>
            <ClubSections
              {...props}
              {...{ tab, title, color, club, data }}
              onTab={openTab}
              onOpen={openMatch}
            />
          </div>
        </>
      )}
      {match && (
        <MatchSheet match={match} matchesRepo={matchesRepo} onClose={() => openMatch(null)} />
      )}
    </article>
  );
}
