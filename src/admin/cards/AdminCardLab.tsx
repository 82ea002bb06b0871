import { useMemo, useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { Chips } from '../../core/ui/Chips';
import { CARD_PRESETS, type CardPresetId, normalizeCardStyle } from '../../domain/app/cardStyles';
import type { Predictions } from '../../domain/people/user';
import { SAMPLE_SCENARIOS, sampleResults } from '../../domain/picks/sampleResults';
import styles from './AdminCardLab.module.css';
import { fetchCrests, labMatches, withCrests } from './labMatches';
import { TestCard } from './TestCard';

const ResultsPopup = lazyPage(() => import('../../predict/ResultsPopup'));

const SCENES = CARD_PRESETS.filter(({ id }) => id !== 'clean');

/** A fresh set of cards: new kick-offs, no picks. */
const newRound = () => ({ matches: labMatches(pageNow()), startedAt: pageNow() });

/** Where cards and results can be tried; nothing is stored. */
export default function AdminCardLab({ services }: Partial<PageProps>) {
  const [scene, setScene] = useState<CardPresetId>('clash');
  const [{ matches, startedAt }, begin] = useState(newRound);
  const [picks, setPicks] = useState<Predictions>({});
  const [results, showResults] = useState<ReturnType<typeof sampleResults> | null>(null);
  const { value: crests } = useLoaded(services && (() => fetchCrests(services.matches)), [
    services,
  ]);
  const cards = useMemo(() => matches.map(match => withCrests(match, crests)), [matches, crests]);
  const closeResults = (): void => showResults(null);
  const fx = normalizeCardStyle({ preset: scene, intensity: 2 });
  return (
    <div class={styles.lab}>
      <header class="page-head">
        <h1>🧪 Card lab</h1>
        <p>
          Try the cards: hover (or hold a finger on) a card to charge it, pick a result, lock it and
          watch the scene. Nothing is saved.
        </p>
      </header>
      <div class={styles.scenes}>
        <Chips
          label="Scene"
          options={SCENES.map(({ id, icon, label }) => [id, `${icon} ${label}`])}
          value={scene}
          onChoose={setScene}
        />
        <button
          type="button"
          class="btn"
          onClick={() => {
            setPicks({});
            begin(newRound());
          }}
        >
          ↺ Reset
        </button>
      </div>
      <p class="small muted">
        Sound starts after your first tap on the page (a browser rule). The hum plays while you
        hover or hold a charged card (Clash and Storm scenes).
      </p>
      <section class="card">
        <h2>Your results pop-up</h2>
        <p class="small muted">
          The pop-up players get when their predictions were settled: pick a situation and press
          play. It uses your Graphics level (Settings) and your sound. Nothing is saved.
        </p>
        <fieldset class={styles.chips} aria-label="Results pop-up situations">
          {SAMPLE_SCENARIOS.map(({ id, label }) => (
            <button
              key={id}
              type="button"
              class="chip-btn"
              onClick={() => showResults(sampleResults(id, pageNow()))}
            >
              ▶ {label}
            </button>
          ))}
        </fieldset>
      </section>
      <h2>Prediction cards</h2>
      <div class={styles.cards}>
        {cards.map(match => (
          <TestCard
            key={`${match.id}:${scene}:${startedAt}`}
            match={match}
            fx={fx}
            pick={picks[match.id]}
            onPick={pick => setPicks(now => ({ ...now, [match.id]: pick }))}
          />
        ))}
      </div>
      {results && <ResultsPopup {...results} user={{}} onClose={closeResults} go={closeResults} />}
    </div>
  );
}
