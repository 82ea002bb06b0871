import { pageNow } from '../../../core/page/pageClock';
import { ActionButton } from '../../../core/ui/ActionButton';
import { isThisSeasonPhoto, photoTimeFromUrl } from '../../../domain/clubs/photoAge';
import styles from './StarCard.module.css';
import type { Candidate } from './starCases';

const uploadText = (url: string): string => {
  const time = photoTimeFromUrl(url, pageNow());
  if (time === null) return 'upload date unknown';
  const month = new Date(time).toLocaleDateString('en-US', {
    month: 'short',
    year: 'numeric',
    timeZone: 'UTC',
  });
  return `${isThisSeasonPhoto(url, pageNow()) ? 'New' : 'Old'} · ${month}`;
};

interface Props {
  cands: readonly Candidate[];
  isBusy: boolean;
  onUse(link: string): Promise<unknown>;
}

/** Pictures of the star that another source has. */
export function StarCandidates({ cands, isBusy, onUse }: Props) {
  return (
    <section class={styles.suggestions}>
      <h4>
        TheSportsDB suggestions <span class="small muted">· check the kit</span>
      </h4>
      <ul>
        {cands.map(({ url, kind, club, clubMatch }, place) => {
          const label = kind === 'cutout' ? 'Cut-out' : 'Render';
          return (
            <li key={url} data-other={clubMatch ? undefined : ''}>
              <img loading="lazy" referrerPolicy="no-referrer" src={url} alt="" />
              <span>
                {`${label} · ${club || '?'} ${clubMatch ? '✓' : '✗ other club'}`}
                <small class="muted">{uploadText(url)}</small>
              </span>
              <ActionButton
                class="btn small"
                disabled={isBusy}
                aria-label={`Use this: suggestion ${place + 1}`}
                onAct={() => onUse(url)}
              >
                Use this
              </ActionButton>
            </li>
          );
        })}
      </ul>
    </section>
  );
}
