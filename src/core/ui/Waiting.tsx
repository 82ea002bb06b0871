import { Skeleton } from './Skeleton';
import './Waiting.css';

interface Props {
  /** Heights in pixels, in the shape of what comes. */
  blocks: readonly number[];
  label: string;
  what?: string;
}

/** Holds the place of what is being loaded. Only when that takes long does it say why. */
export function Waiting({ blocks, label, what = 'the matches' }: Props) {
  return (
    <div class="still-loading">
      <Skeleton blocks={blocks} label={label} />
      <p>📡 Still waiting for {what}. Check your connection.</p>
    </div>
  );
}
