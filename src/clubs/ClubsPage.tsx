/*
 * Shows one league's clubs as a grid, or a single club's page in its place. What useOpenClub
 * returns decides what is drawn: the club page while there is a team, and the grid while
 * isOverGrid holds, hidden when a club lies over it. The league picked in the chips feeds the
 * grid.
 */
import type { PageProps } from '../core/pageProps';
import { useVisitState } from '../core/ui/useVisitState';
import { ACTIVE_LEAGUES } from '../domain/match/leagues';
import { ClubGrid } from './club/ClubGrid';
import { ClubPage } from './club/ClubPage';
import { useOpenClub } from './club/useOpenClub';
import { LeagueChips } from './LeagueChips';

/** All clubs, league by league, and the page of each. */
export default function ClubsPage(props: PageProps) {
  const { services, arg, go, user, name, canEditPhotos } = props;
  const { matches, repo, social, photoFlags, playerPhotos, clubArt, clubFacts } = services;
  const [league, chooseLeague] = useVisitState('league', ACTIVE_LEAGUES[0]!.id);
  // A grid with a club open over it stays mounted and only hidden, so closing the club doesn't
  // build it anew.
  const { team, isOverGrid, open, close } = useOpenClub(arg, go);
  return (
    <>
      {team && (
        <ClubPage
          key={team.id}
          team={team}
          onBack={close}
          matchesRepo={matches}
          {...{ repo, social, photoFlags, playerPhotos, clubArt, clubFacts }}
          {...{ user, name, canEditPhotos }}
        />
      )}
      {isOverGrid && (
        <div hidden={team !== null}>
          <header class="page-head">
            <h1>Clubs</h1>
            <p>Posts, fixtures, squad, videos and news</p>
          </header>
          <LeagueChips value={league} onChange={chooseLeague} />
          <ClubGrid matchesRepo={matches} leagueId={league} onOpen={open} />
        </div>
      )}
    </>
  );
}
