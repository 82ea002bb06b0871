import { useState } from 'preact/hooks';
import { applyTheme, loadTheme, THEMES } from '../../core/look/theme';
import { Choice } from '../../core/ui/Choice';
import { SettingCard } from './SettingCard';

const OPTIONS = THEMES.map(name => [name, name[0]!.toUpperCase() + name.slice(1)] as const);

export function ThemeCard() {
  const [theme, setTheme] = useState(loadTheme);
  return (
    <SettingCard title="Theme">
      <Choice
        label="Theme"
        options={OPTIONS}
        value={theme}
        onChoose={name => {
          applyTheme(name);
          setTheme(name);
        }}
      />
    </SettingCard>
  );
}
