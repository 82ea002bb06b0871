import './ground.css';

/** What is behind the screens that come before the app. When something is out of order, some floodlights are out. */
export function Ground({ lights = 2 }: { lights?: 0 | 1 | 2 }) {
  return (
    <div class="ground" aria-hidden="true">
      <i class="ground-crowd" />
      <i class="ground-pitch" />
      {lights > 0 && <i class="ground-beam" />}
      {lights > 1 && <i class="ground-beam right" />}
    </div>
  );
}
