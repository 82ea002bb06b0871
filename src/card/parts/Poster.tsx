import type { ComponentChildren } from 'preact';
import { pictureIn } from '../../core/pictures/pictureIn';
import { steady } from '../../core/ui/steady';
import { cssImageUrl, isSecureLink } from '../../domain/base/links';
import type { Star } from '../../domain/clubs/stars';
import { type Match, SIDES, type Side } from '../../domain/match/match';
import { CutoutImage } from '../../effects/pictures/CutoutImage';
import type { BySide } from '../MatchCard';
import { Picture } from './Picture';
import { type StarPicture, starPicture } from './starPicture';
import { useArt } from './useArt';
import './poster.css';

/** The largest size at which a phone shows these pictures. */
const HALF = { width: 300, height: 340 };
const STAR = { width: 240 };

/** The club's crest as a picture, where it may be loaded. */
const crestPicture = (match: Match, side: Side): ComponentChildren => {
  const { crest } = match[`${side}Team`];
  return isSecureLink(crest) && <Picture src={crest} />;
};

/** The club's picture on its half of the card; its crest if there is none. */
function ArtHalf({ match, side, art }: { match: Match; side: Side; art?: string | null }) {
  const picture = useArt(art && pictureIn(art, HALF));
  return (
    <span class={`pc-half ${side}${art ? '' : ' noart'}`} style={{ '--art': cssImageUrl(picture) }}>
      {!art && crestPicture(match, side)}
    </span>
  );
}

interface ArtProps {
  match: Match;
  art: BySide<string>;
  seamColor: string;
}

/** Each club's picture on its half, and the seam along which the card tears when it is locked. */
function PosterArt({ match, art, seamColor }: ArtProps) {
  const seamId = `seam-${match.id}`;
  return (
    <div class="pc-art" aria-hidden="true">
      {SIDES.map(side => (
        <ArtHalf key={side} match={match} side={side} art={art[side]} />
      ))}
      <span class="pc-pattern" />
      <svg
        class="pc-seam"
        data-scene="light"
        viewBox="0 0 100 100"
        preserveAspectRatio="none"
        aria-hidden="true"
      >
        <linearGradient id={seamId} gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="100">
          <stop offset="0" stop-color="#fff" stop-opacity="0" />
          <stop offset="0.5" stop-color={seamColor} stop-opacity="0.95" />
          <stop offset="1" stop-color="#fff" stop-opacity="0" />
        </linearGradient>
        <path
          d="M57 0 43 100"
          stroke={`url(#${seamId})`}
          stroke-width="2.5"
          vector-effect="non-scaling-stroke"
        />
      </svg>
    </div>
  );
}

interface StarsProps {
  match: Match;
  stars?: BySide<Star> | null;
  isPoster: boolean;
}

/** Both clubs' stars. On a poster, the crest holds the place until there is a picture. */
function StarPhotos({ match, stars, isPoster }: StarsProps) {
  const draw = (side: Side, picture: StarPicture | null): ComponentChildren => {
    const crest = isPoster && (
      <span class={`poster-img ph ${side}`}>{crestPicture(match, side)}</span>
    );
    if (!picture) return crest;
    if (picture.kind === 'plain') {
      return <Picture className={`poster-img ${side}`} src={pictureIn(picture.src, STAR)} />;
    }
    return (
      <CutoutImage
        src={picture.src}
        className={`poster-img headshot ${side}`}
        fallback={draw(side, picture.otherwise)}
        pending={crest}
      />
    );
  };

  return (
    <div class="poster" aria-hidden="true">
      {SIDES.map(side => draw(side, starPicture(stars?.[side])))}
    </div>
  );
}

/** One button for each side's star photo. */
function StarEdits({ onStarEdit }: { onStarEdit(side: Side): void }) {
  return SIDES.map(side => (
    <button
      key={side}
      type="button"
      class={`star-edit ${side}`}
      aria-label={`Edit the ${side} star photo`}
      onClick={event => {
        event.stopPropagation();
        onStarEdit(side);
      }}
    >
      ✎
    </button>
  ));
}

interface Props {
  match: Match;
  /** When given, it makes the card a poster. */
  art?: BySide<string> | null;
  stars?: BySide<Star> | null;
  seamColor: string;
  onStarEdit?: ((side: Side) => void) | null;
}

/** The pictures of a card: the clubs' art or colours, and their stars. */
export const Poster = steady(function Poster({ match, art, stars, seamColor, onStarEdit }: Props) {
  const hasStars = Boolean(art || stars?.home || stars?.away);
  return (
    <>
      {art ? (
        <PosterArt match={match} art={art} seamColor={seamColor} />
      ) : (
        <span class="club-light" aria-hidden="true" />
      )}
      {hasStars && <StarPhotos match={match} stars={stars} isPoster={Boolean(art)} />}
      {onStarEdit && (art || stars) && <StarEdits onStarEdit={onStarEdit} />}
    </>
  );
});
