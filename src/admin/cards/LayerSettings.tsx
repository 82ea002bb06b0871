import { useState } from 'preact/hooks';
import { Knob } from '../../core/ui/Knob';
import { FX_BLENDS, FX_LAYER_WHEN, type FxAsset } from '../../domain/app/fxAssets';

interface ChoiceProps<Id extends string> {
  text: string;
  label: string;
  options: readonly { id: Id; label: string }[];
  value: Id | undefined;
  onChange(id: Id): void;
}

function Select<Id extends string>({ text, label, options, value, onChange }: ChoiceProps<Id>) {
  return (
    <label class="field">
      {text}
      <select
        class="input"
        aria-label={label}
        value={value}
        onChange={event => onChange(event.currentTarget.value as Id)}
      >
        {options.map(option => (
          <option key={option.id} value={option.id}>
            {option.label}
          </option>
        ))}
      </select>
    </label>
  );
}

interface Props {
  number: number;
  layer: FxAsset;
  /** Stores at once. */
  onChange(settings: Partial<FxAsset>): Promise<void>;
}

/** When a layer shows, how it blends and how strong it is. */
export function LayerSettings({ number, layer, onChange }: Props) {
  const { when, blend, opacity = 1 } = layer;
  /** The value while the slider is moving; it is stored only where it comes to rest. */
  const [moved, move] = useState<number | null>(null);
  const strength = moved ?? opacity;
  return (
    <>
      <Select
        text="Shows"
        label={`When layer ${number} shows`}
        options={FX_LAYER_WHEN}
        value={when}
        onChange={next => onChange({ when: next })}
      />
      <Select
        text="Blend"
        label={`Blend for layer ${number}`}
        options={FX_BLENDS}
        value={blend}
        onChange={next => onChange({ blend: next })}
      />
      <Knob
        text="Strength"
        label={`Strength of layer ${number}`}
        min={0.1}
        max={1}
        step={0.05}
        value={strength}
        onChange={move}
        onSettle={async next => {
          await onChange({ opacity: next });
          move(now => (now === next ? null : now));
        }}
      >
        {Math.round(strength * 100)}%
      </Knob>
    </>
  );
}
