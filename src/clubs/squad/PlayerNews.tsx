/*
 * Loads the headlines for one player and shows a failure with a retry, a skeleton, a notice that
 * there are none, or the list. The checks run in that order, and the later ones rely on the
 * earlier: the list is reached only with a value that has items.
 */
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { PlayerNewsItem } from '../../domain/clubs/playerNews';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { NewsList } from '../NewsList';

interface Props {
  matchesRepo: Pick<Services['matches'], 'fetchPlayerNews'>;
  player: SquadPlayer;
  club: { id: number | string; name: string } | null;
}

const FEED_MARKS = { club: '🏟️', national: '🌍' } as const;

/**
 * A source "Daily" found through a club feed labelled "Arsenal" gives "Daily · 🏟️ Arsenal". An
 * empty part is dropped, so no dot is left over when via is empty.
 */
const aboutOf = ({ source, via }: PlayerNewsItem): string => {
  const feeds = via.map(({ kind, label }) => `${FEED_MARKS[kind]} ${label}`).join(' + ');
  return [source, feeds].filter(Boolean).join(' · ');
};

/** The headlines that name a player. */
export function PlayerNews({ matchesRepo, player, club }: Props) {
  const { value, isLoading, isPartial, reload } = useLoaded(
    () => matchesRepo.fetchPlayerNews(player, club),
    [matchesRepo, player.id, club?.id],
  );
  // Without a value, failure means that loading has ended. With one, it means an incomplete answer
  // with no headlines, which must not pass for "no news"; an incomplete answer with even one
  // headline is shown.
  if (value ? isPartial && !value.length : !isLoading) {
    return <LoadFailed text="Could not load the news." onRetry={reload} />;
  }
  if (!value) return <Skeleton blocks={[70, 70, 70]} label="Loading the news" />;
  if (!value.length) {
    return (
      <Notice
        text={`📰 No headlines name ${player.name} yet. They appear after the next news update.`}
      />
    );
  }
  return (
    <NewsList
      label={`News about ${player.name}`}
      items={value.map(item => ({ title: item.title, link: item.link, about: aboutOf(item) }))}
    />
  );
}
