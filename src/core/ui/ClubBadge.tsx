import { PictureOrLetters } from './PictureOrLetters';

interface Props {
  src?: string | null;
  id?: number | string;
  name?: string | null;
  size?: number;
  /** The name is shown beside it, and shouldn't be read out twice. */
  mute?: boolean;
  className?: string;
}

/** A club's crest, or the first letter of its name. */
export function ClubBadge({ src, id, name, size = 40, mute, className = '' }: Props) {
  const label = name?.trim() ?? '';
  return (
    <PictureOrLetters
      src={src}
      subject={id}
      letters={[...label][0]?.toUpperCase() ?? '?'}
      name={mute ? '' : label}
      size={size}
      fontPart={0.42}
      class={`club-badge ${className}`.trim()}
    />
  );
}
