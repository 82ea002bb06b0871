import { FitTitle } from '../../core/ui/FitTitle';
import { isRivalryBlob } from '../../domain/app/rivalryMedia';
import { isSecureLink } from '../../domain/base/links';
import { LoopingClip } from '../../effects/LoopingClip';
import { hideBroken } from './hideBroken';
import { Picture } from './Picture';
import type { Rivalry } from './rivalry';
import './rivalry.css';

interface Props {
  rivalry: Rivalry;
  /** Fitting a title means measuring the page, which only cards near the screen may do. */
  fits: boolean;
}

/** The name of the occasion between its two emblems, and the special border of such a card. */
export function RivalryBanner({ rivalry, fits }: Props) {
  const { name, tag, theme } = rivalry;
  const emblem = (
    <span class="rv-motif" aria-hidden="true">
      {theme.motif}
    </span>
  );
  return (
    <>
      <span class="rv-edge" aria-hidden="true" />
      <div class="rv-banner">
        {emblem}
        <div class="rv-title">
          {fits ? <FitTitle text={name} /> : <b class="rv-name">{name}</b>}
          <small>{tag}</small>
        </div>
        {emblem}
      </div>
    </>
  );
}

const isClip = (link: string): boolean => /\.(?:mp4|webm)$/i.test(link.replace(/[?#].*$/s, ''));

/** The rivalry's own picture or clip, behind everything else on the card. */
export function RivalryMedia({ source }: { source: string }) {
  if (!isSecureLink(source) && !isRivalryBlob(source)) return null;
  return (
    <span class="rv-media" aria-hidden="true">
      {isClip(source) ? (
        <LoopingClip key={source} src={source} preload="metadata" onError={hideBroken} />
      ) : (
        <Picture src={source} />
      )}
    </span>
  );
}
