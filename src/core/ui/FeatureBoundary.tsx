import { Component, type ComponentChildren, type ErrorInfo } from 'preact';
import { tellFailure } from '../reports/errorHooks';

interface Props {
  /** What people call the part that is drawn inside. */
  name?: string;
  /** A change of it gives a failed part another chance. */
  resetKey?: string;
  /** For helpers beside the page: one that fails is reported, and draws nothing. */
  quiet?: boolean;
  children: ComponentChildren;
}

interface State {
  failed: boolean;
}

/** Keeps one failing page or game from taking the app down with it. */
export class FeatureBoundary extends Component<Props, State> {
  state: State = { failed: false };

  static getDerivedStateFromError = (): State => ({ failed: true });

  componentDidCatch(error: unknown, info?: ErrorInfo): void {
    const { name } = this.props;
    console.error(`[${name || 'feature'}]`, error, info?.componentStack ?? '');
    void tellFailure(error, { page: name });
  }

  componentDidUpdate({ resetKey }: Props): void {
    if (this.state.failed && resetKey !== this.props.resetKey) this.retry();
  }

  retry = (): void => this.setState({ failed: false });

  render({ name, quiet, children }: Props, { failed }: State) {
    if (!failed) return children;
    if (quiet) return null;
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
