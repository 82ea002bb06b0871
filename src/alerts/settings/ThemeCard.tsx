import { useState } from 'preact/hooks';
import { applyTheme, loadTheme, THEMES } from '../../core/theme';
import { Choice } from '../../core/ui/Choice';

const OPTIONS = THEMES.map(name => [name, name[0]!.toUpperCase() + name.slice(1)] as const);

export function ThemeCard() {
  const [theme, setTheme] = useState(loadTheme);
  return (
    <section class="card setting">
      <h2>Theme</h2>
      <Choice
        label="Theme"
        options={OPTIONS}
        value={theme}
        onChoose={name => {
          applyTheme(name);
          setTheme(name);
        }}
      />
    </section>
  );
}
