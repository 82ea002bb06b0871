/*
 * Shows a page about the state of the football data. The cut-out line, the picture storage and the
 * photo reports do not wait for the summary, which is fetched and joins the cards once it has
 * arrived. Until then its place holds a skeleton, a failure with a retry, or a hint that there is
 * no summary yet.
 */
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { cutoutStats } from '../../effects/pictures/cutOut';
import list from '../ui/HealthCard.module.css';
import { HealthHead } from '../ui/HealthHead';
import { DataSummary } from './DataSummary';
import { readHealthReport } from './healthReport';
import { PhotoReports } from './PhotoReports';
import { PictureStorageCard, type PictureStores } from './PictureStorageCard';

interface Props {
  /**
   * Without `photoFlags` the card for photo reports is left out; the rest of the page does not
   * need it.
   */
  services: PictureStores &
    Partial<Pick<Services, 'photoFlags'>> & { matches: Pick<Services['matches'], 'fetchHealth'> };
}

/** How complete the football data is, and how much room its pictures take. */
export default function DataHealth({ services }: Props) {
  const { matches, photoFlags } = services;
  const { value, error, isLoading, reload } = useLoaded(
    async () => readHealthReport(await matches.fetchHealth()),
    [],
  );
  // An error shows only while nothing is loading, so a retry can bring back the skeleton.
  // `NoSummary` asks for exactly null: an undefined value does not claim that there is none.
  return (
    <>
      <HealthHead title="Data health" text="How complete and fresh the football data is." />
      <CutOuts />
      <div class={list.cards}>
        <PictureStorageCard stores={services} />
        {photoFlags && <PhotoReports photoFlags={photoFlags} />}
        {value && <DataSummary report={value} />}
        {!value && (
          <div data-wide="true">
            {isLoading && <Skeleton blocks={[160]} />}
            {Boolean(error) && !isLoading && (
              <LoadFailed text="Could not load the data health summary." onRetry={reload} />
            )}
            {value === null && !isLoading && <NoSummary />}
          </div>
        )}
      </div>
    </>
  );
}

function NoSummary() {
  return (
    <p class="notice">
      <span>
        No summary yet. Run the <b>photoreport</b> ingest from the Actions tab (it makes no outside
        requests) and reload this page.
      </span>
    </p>
  );
}

function CutOuts() {
  const { ok, blocked, plain } = cutoutStats();
  // One count above 0 is enough to show all three: 0 made and 3 blocked still appears.
  if (!ok && !blocked && !plain) return null;
  return (
    <p class="muted small">
      Photo cut-outs in this browser: {ok} made · {blocked} blocked by the photo site · {plain} not
      a plain white background (open a few match cards first, then reload this page's numbers by
      revisiting it).
    </p>
  );
}
