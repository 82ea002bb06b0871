import { titleMentionsPlayer } from './names/players';

export interface NewsItem {
  title: string;
  link: string;
  source?: string;
  ts?: number | null;
}

/** The headlines of one team: a player's club or national side. */
export interface NewsFeed {
  label: string;
  kind: 'club' | 'national';
  items?: readonly NewsItem[];
}

export interface PlayerNewsItem extends NewsItem {
  /** The teams whose headlines included it. */
  via: Pick<NewsFeed, 'label' | 'kind'>[];
}

/** The headlines that name a player, each once, newest first. */
export const collectPlayerNews = (
  player: { name?: string | null } | null | undefined,
  feeds: readonly NewsFeed[] = [],
): PlayerNewsItem[] => {
  const byLink = new Map<string, PlayerNewsItem>();
  for (const { label, kind, items = [] } of feeds) {
    for (const item of items) {
      if (!item.link || !titleMentionsPlayer(item.title, player)) continue;
      const news = byLink.get(item.link) ?? { ...item, via: [] };
      byLink.set(item.link, news);
      if (!news.via.some(feed => feed.label === label)) news.via.push({ label, kind });
    }
  }
  return [...byLink.values()].sort((a, b) => (b.ts ?? 0) - (a.ts ?? 0));
};
