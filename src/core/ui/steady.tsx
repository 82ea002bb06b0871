import { Component, type ComponentClass, type FunctionComponent } from 'preact';

/** The component, but only redrawn when one of its properties changes. */
export const steady = <Props extends object>(
  Draw: FunctionComponent<Props>,
): ComponentClass<Props> =>
  class extends Component<Props> {
    override shouldComponentUpdate(next: Readonly<Props>): boolean {
      const names = Object.keys({ ...this.props, ...next }) as (keyof Props)[];
      return names.some(name => this.props[name] !== next[name]);
    }

    override render(props: Props) {
      return <Draw {...props} />;
    }
  };
