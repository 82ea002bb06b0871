import { useState } from 'preact/hooks';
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
  const { src, letters, name, size, fontPart, subject } = props;
  const [failed, setFailed] = useState<Pick<Props, 'src' | 'subject'>>();
  if (!src || (failed?.src === src && failed.subject === subject)) {
    return (
      <span
        class={`${props.class} letters`}
        {...(name ? { role: 'img', 'aria-label': name } : { 'aria-hidden': true })}
        // Drawn by the style sheet, as they stand in for a picture and aren't part of the text around them.
        data-letters={letters}
        style={{ width: `${size}px`, height: `${size}px`, fontSize: `${size * fontPart}px` }}
      />
    );
  }
  return (
    <img
      class={props.class}
      // Must come before `src`: otherwise, hundreds of cached pictures take seconds.
      loading="lazy"
      referrerPolicy="no-referrer"
      src={src}
      alt={name}
      width={size}
      height={size}
      onError={() => setFailed({ src, subject })}
    />
  );
}
