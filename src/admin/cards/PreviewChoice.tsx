import { isSpecialCard } from '../../domain/app/cardStyles';
import type { Match } from '../../domain/match/match';
import tools from '../ui/tools.module.css';
import styles from './AdminCardStudio.module.css';
import { isSample, namesOf, SAMPLE_PREVIEW_MATCH } from './labMatches';
import { CARD_STYLE_SCOPES } from './scopes';
import type { CardDesign } from './useCardDesign';

interface Props {
  design: CardDesign;
  upcoming: readonly Match[];
  samples: readonly Match[];
}

const ONLY_SPECIAL = ' (an ordinary match: only a league, match or Every-match style adds effects)';

/** The match on the card, and which cards the design is for. */
export function PreviewChoice({ design, upcoming, samples }: Props) {
  const { preview, place, worn } = design;
  const known = upcoming.length ? upcoming : [SAMPLE_PREVIEW_MATCH];
  // A match that has ended stays in the list for as long as it is on the card.
  const isGone = ![...known, ...samples].some(({ id }) => id === preview.id);
  const listed = isGone ? [preview, ...known] : known;
  const show = (id: string): void => {
    const match = [...listed, ...samples].find(each => String(each.id) === id);
    if (match) design.showMatch(match);
  };
  return (
    <section class={`card ${tools.card}`}>
      <label class="field">
        Preview match
        <select
          class="input"
          value={String(preview.id)}
          onChange={event => show(event.currentTarget.value)}
        >
          {listed.map(match => (
            <option key={match.id} value={String(match.id)}>
              {match === SAMPLE_PREVIEW_MATCH ? 'Sample match' : namesOf(match)}
            </option>
          ))}
          <optgroup label="Sample matches (for testing)">
            {samples.map(match => (
              <option key={match.id} value={String(match.id)}>
                {match.competition?.name}: {namesOf(match)}
              </option>
            ))}
          </optgroup>
        </select>
      </label>
      <p class="small muted">
        This match currently shows the <b>{worn.from}</b> style
        {isSpecialCard(preview) ? ' (a special match)' : ONLY_SPECIAL}.
      </p>
      <h2>Apply to</h2>
      <fieldset class={styles.chips} aria-label="Apply to">
        {CARD_STYLE_SCOPES.map(({ scope, label }) => (
          <button
            key={scope}
            type="button"
            class="chip-btn"
            aria-pressed={scope === place.scope}
            disabled={scope === 'matches' && isSample(preview)}
            onClick={() => design.chooseScope(scope)}
          >
            {label}
          </button>
        ))}
      </fieldset>
    </section>
  );
}
