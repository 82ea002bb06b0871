import { Skeleton } from '../core/ui/Skeleton';
import './frame.css';

/** The shape of the shell, until that is there. */
export function FrameSkeleton() {
  return (
    <div class="app">
      <div class="side" aria-hidden="true" />
      <main class="main">
        <Skeleton blocks={[44, 20, 210, 92]} />
      </main>
      <div class="bottom-bar" aria-hidden="true" />
    </div>
  );
}
