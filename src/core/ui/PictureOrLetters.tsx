import { useState } from 'preact/hooks';
import './PictureOrLetters.css';

interface Props {
  /** Null where there is nothing to show. */
  src: string | null | undefined;
  /** Stands in for the picture. */
  letters: string;
  name: string;
  size: number;
  /** Size of the letters, as a part of the whole. */
  fontPart: number;
  class: string;
  /** A change of it gives a picture that failed another chance. */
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
        // Drawn by the style sheet: they are a picture, and no part of the text around them.
        data-letters={letters}
        style={{ width: `${size}px`, height: `${size}px`, fontSize: `${size * fontPart}px` }}
      />
    );
  }
  return (
    <img
      class={props.class}
      // Before the source: after it, hundreds of pictures that are known already take seconds.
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
