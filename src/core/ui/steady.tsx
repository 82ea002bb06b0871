import { Component, type ComponentClass, type FunctionComponent } from 'preact';

/** The component, drawn again only when one of its properties is another one. */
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
