import { isAcceptablePhoto } from '../../domain/clubs/photoLinks';
import { initials } from '../../domain/clubs/squads';
import { PictureOrLetters } from './PictureOrLetters';

interface Props {
  src?: string | null;
  name?: string | null;
  size?: number;
}

/** A player's picture if it may be shown, or else the initials. */
export function PlayerPhoto({ src, name, size = 44 }: Props) {
  return (
    <PictureOrLetters
      src={isAcceptablePhoto(src) ? src : null}
      letters={initials(name)}
      name={name ?? ''}
      size={size}
      fontPart={0.36}
      class="player-photo"
    />
  );
}
