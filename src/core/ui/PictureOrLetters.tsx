import { OptionalPicture } from './OptionalPicture';
import './PictureOrLetters.css';

interface Props {
  /** Null if there is nothing to show. */
  src: string | null | undefined;
  /** Shown in place of the picture. */
  letters: string;
  name: string;
  size: number;
  /** Size of the letters, as a part of the whole. */
  fontPart: number;
  class: string;
  /** If this changes, a picture that failed gets another chance. */
  subject?: number | string;
}

/** A square picture, loaded when it comes into view; letters of the same size while there is none. */
export function PictureOrLetters(props: Props) {
  const { letters, name, size, fontPart, subject, ...rest } = props;
  return (
    <OptionalPicture key={subject} {...rest} alt={name} width={size} height={size}>
      <span
        class={`${rest.class} letters`}
        role="img"
        aria-label={name}
        aria-hidden={!name}
        // Drawn by the style sheet, as they stand in for a picture and aren't part of the text around them.
        data-letters={letters}
        style={{ width: `${size}px`, height: `${size}px`, fontSize: `${size * fontPart}px` }}
      />
    </OptionalPicture>
  );
}
