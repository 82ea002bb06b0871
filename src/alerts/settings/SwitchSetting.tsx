import { useState } from 'preact/hooks';
import { Choice, ON_OFF } from '../../core/ui/Choice';

interface Props {
  title: string;
  text?: string;
  read(): boolean;
  write(on: boolean): unknown;
}

/** One of this device's on/off switches. */
export function SwitchSetting({ title, text, read, write }: Props) {
  const [isOn, show] = useState(read);
  return (
    <>
      <h3>{title}</h3>
      <Choice
        label={title}
        options={ON_OFF}
        value={isOn}
        onChoose={on => {
          write(on);
          show(on);
        }}
      />
      {text && <p>{text}</p>}
    </>
  );
}
