import { useMemo, useRef, useState } from 'preact/hooks';
import { dressOf } from '../../card/cardDress';
import { usePosterMedia } from '../../card/usePosterMedia';
import { useMyFixtures } from '../../clubs/useMyFixtures';
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { leavePage, useBackCloses } from '../../core/ui/useBackCloses';
import { useUnsaved } from '../../core/ui/useUnsaved';
import { normalizeCardStyles } from '../../domain/app/cardStyles';
import { myLeagues } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import { isCalledOff, isFinished, isStale, matchTime } from '../../domain/match/matchStates';
import type { PredictionRecord } from '../../domain/people/user';
import { useClubColors } from '../../football/useClubColors';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import styles from './AdminCardStudio.module.css';
import { FineTune } from './FineTune';
import { fetchCrests, isSample, labMatches, withCrests } from './labMatches';
import { PreviewChoice } from './PreviewChoice';
import { SceneChoice } from './SceneChoice';
import { TestCard } from './TestCard';
import { useCardDesign } from './useCardDesign';
import { useLockPreview } from './useLockPreview';

const MOST_MATCHES = 30;
const NO_STYLES = normalizeCardStyles(null);

type Props = Pick<PageProps, 'services' | 'user' | 'name'>;

const useUpcoming = ({ services, user }: Props): Match[] => {
  const { matches } = useMyFixtures(services.matches, myLeagues(user));
  return useMemo(
    () =>
      matches
        .filter(match => !isFinished(match) && !isCalledOff(match) && !isStale(match, pageNow()))
        .sort((a, b) => matchTime(a) - matchTime(b))
        .slice(0, MOST_MATCHES),
    [matches],
  );
};

/** Invented matches borrow their crests from the season's real ones. */
const useDressed = ({ matches }: Props['services'], match: Match): Match => {
  const isInvented = isSample(match);
  const { value: crests } = useLoaded(isInvented && (() => fetchCrests(matches)), [matches]);
  return useMemo(() => (isInvented ? withCrests(match, crests) : match), [match, crests]);
};

/** What the clubs of a match wear on posters. */
const usePoster = (services: Props['services'], match: Match) => {
  const matches = useMemo(() => [match], [match]);
  const media = usePosterMedia(services, matches, true);
  return dressOf({ styles: NO_STYLES, isPoster: true, media }, match);
};

/** Where the scenes of match cards are designed, on a real card. */
export default function AdminCardStudio(props: Props) {
  const { services, name } = props;
  const upcoming = useUpcoming(props);
  const [samples] = useState(() => labMatches(pageNow()));
  const design = useCardDesign(services, upcoming, name);
  const { style, place, isDirty, isStored } = design;
  const { unlessLost, onLink, question } = useUnsaved(isDirty, design.undo);
  const leave = (): void => {
    design.undo();
    leavePage();
  };
  useBackCloses(isDirty ? () => unlessLost(leave) : null, { onLink });
  const preview = useDressed(services, design.preview);
  const poster = usePoster(services, preview);
  const clubs = useClubColors(preview);
  const stage = useRef<HTMLFieldSetElement>(null);
  const lockIn = useLockPreview(stage);

  /** A test pick belongs to the card that it was made on: another card starts without one. */
  const [resets, setResets] = useState(0);
  const cardKey = `${preview.id}:${resets}`;
  const [tried, setTried] = useState<{ on: string; pick: PredictionRecord }>();

  return (
    <>
      <header class="page-head">
        <h1>Card studio</h1>
        <p>Design the scene on match cards. Preview is a real card.</p>
      </header>
      <div class={styles.studio}>
        <fieldset class={styles.stage} aria-label="Preview" ref={stage}>
          <TestCard
            key={cardKey}
            match={preview}
            {...poster}
            fx={style}
            armed
            pick={tried?.on === cardKey ? tried.pick : undefined}
            onPick={pick => setTried({ on: cardKey, pick })}
          />
        </fieldset>
        <div class={styles.controls}>
          <PreviewChoice {...{ design, upcoming, samples }} />
          <h2>Scene</h2>
          <SceneChoice value={style.preset} onChoose={design.wearScene} />
          <FineTune
            design={design}
            clubs={clubs}
            isPlaying={lockIn.isPlaying}
            onPlay={() => lockIn.play(style, clubs)}
            onReset={() => setResets(count => count + 1)}
          />
          <div class={tools.acts}>
            <button type="button" class="btn" onClick={design.surprise}>
              🎲 Surprise me
            </button>
            <button type="button" class="btn danger" disabled={!isStored} onClick={design.remove}>
              🗑 Remove this style
            </button>
          </div>
          <Dock
            answer={design.answer ?? (isDirty ? { text: 'Unsaved changes', tone: 'open' } : null)}
          >
            <button
              type="button"
              class="btn primary"
              disabled={!isDirty && isStored}
              onClick={design.save}
            >
              💾 Save for {place.phrase}
            </button>
            <button type="button" class="btn" disabled={!isDirty} onClick={design.undo}>
              ↩ Undo
            </button>
          </Dock>
        </div>
      </div>
      {question}
    </>
  );
}
