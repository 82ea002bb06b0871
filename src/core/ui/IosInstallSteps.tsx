import styles from './IosInstallSteps.module.css';

/** iPhones have no install prompt, so people have to do it by hand. */
export function IosInstallSteps() {
  return (
    <div class={`small muted ${styles.steps}`} role="status">
      <ol>
        <li>
          Tap the <b>Share</b> button (the square with an arrow) in your browser.
        </li>
        <li>
          Scroll down and tap <b>Add to Home Screen</b>.
        </li>
        <li>
          Tap <b>Add</b>, then open Trovalo from your Home Screen.
        </li>
      </ol>
      <p>Don't see it? Open this page in Safari and try again.</p>
    </div>
  );
}
