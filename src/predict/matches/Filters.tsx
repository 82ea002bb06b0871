import { leagueById } from '../../domain/match/leagues';
import { LeagueLogo } from '../../football/LeagueLogo';
import { TABS, type Tab } from './matchLists';

const TAB_LABELS: Readonly<Record<Tab, string>> = {
  all: 'All matches',
  unpredicted: 'Not predicted yet',
  history: 'History',
};

interface TabsProps {
  tab: Tab;
  /** How many matches a tab holds, if that is worth saying. */
  counts: { [tab in Tab]?: number };
  onTab(tab: Tab): void;
}

export function Tabs({ tab, counts, onTab }: TabsProps) {
  return (
    <fieldset class="tabs predict-tabs" aria-label="Show">
      {TABS.map(id => (
        <button
          key={id}
          type="button"
          class="tab"
          aria-pressed={id === tab}
          onClick={() => onTab(id)}
        >
          {TAB_LABELS[id] + (counts[id] ? ` (${counts[id]})` : '')}
        </button>
      ))}
    </fieldset>
  );
}

interface ChipsProps {
  leagues: readonly number[];
  /** The one league that is shown; undefined for all. */
  only: number | undefined;
  onOnly(league: number | undefined): void;
}

export function LeagueChips({ leagues, only, onOnly }: ChipsProps) {
  return (
    <fieldset class="tabs predict-leagues" aria-label="Leagues">
      <button
        type="button"
        class="chip-btn"
        aria-pressed={only === undefined}
        onClick={() => onOnly(undefined)}
      >
        All my leagues
      </button>
      {leagues.map(id => {
        const league = leagueById(id);
        return (
          <button
            key={id}
            type="button"
            class="chip-btn"
            aria-pressed={id === only}
            onClick={() => onOnly(id === only ? undefined : id)}
          >
            <LeagueLogo league={league} size={20} />
            {league?.name}
          </button>
        );
      })}
    </fieldset>
  );
}
