import { Component, type ComponentChildren, type ErrorInfo } from 'preact';
import { openNewBuild, UpdateNeeded } from '../loading/newBuild';
import { tellFailure } from '../reports/errorHooks';

interface Props {
  /** What people call the part that is drawn inside. */
  name?: string;
  /** If this changes, a failed part gets another chance. */
  resetKey?: string;
  /** For helpers beside the page: if one fails, that is reported, and it draws nothing. */
  quiet?: boolean;
  /** For something that the person opened, so that it can be closed again. */
  onFailed?(): void;
  children: ComponentChildren;
}

interface State {
  failed: boolean;
  /** Only a newer build can draw it. */
  isOutdated?: boolean;
}

/** Keeps one failing page or game from taking the app down with it. */
export class FeatureBoundary extends Component<Props, State> {
  state: State = { failed: false };

  static getDerivedStateFromError = (error: unknown): State => ({
    failed: true,
    isOutdated: error instanceof UpdateNeeded,
  });

  componentDidCatch(error: unknown, info?: ErrorInfo): void {
    this.props.onFailed?.();
    if (error instanceof UpdateNeeded) return;
    const { name } = this.props;
    console.error(`[${name || 'feature'}]`, error, info?.componentStack ?? '');
    void tellFailure(error, { page: name });
  }

  componentDidUpdate({ resetKey }: Props): void {
    if (this.state.failed && resetKey !== this.props.resetKey) this.retry();
  }

  retry = (): void => this.setState({ failed: false });

  render({ name, quiet, children }: Props, { failed, isOutdated }: State) {
    if (!failed) return children;
    if (quiet) return null;
    if (isOutdated) {
      return (
        <div class="notice" role="alert">
          <span class="notice-icon" aria-hidden="true">
            ✨
          </span>
          <h2>A new version is ready</h2>
          <p>{name || 'This page'} opens with it.</p>
          <button type="button" class="btn primary" onClick={openNewBuild}>
            Update now
          </button>
        </div>
      );
    }
    return (
      <div class="notice" role="alert">
        <span class="notice-icon" aria-hidden="true">
          🤕
        </span>
        <h2>Something went wrong in {name || 'this page'}</h2>
        <p>The rest of the app still works. You can try again or open another page.</p>
        <button type="button" class="btn" onClick={this.retry}>
          Try again
        </button>
      </div>
    );
  }
}
