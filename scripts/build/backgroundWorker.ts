import { build, type Plugin } from 'vite';

/** The background worker is one plain script at a fixed address, with nothing shared with the page's files. */
export const backgroundWorker = (): Plugin => {
  let outDir = 'dist';
  return {
    name: 'background-worker',
    apply: 'build',
    configResolved(config) {
      outDir = config.build.outDir;
    },
    async closeBundle() {
      await build({
        configFile: false,
        publicDir: false,
        logLevel: 'warn',
        build: {
          outDir,
          emptyOutDir: false,
          rolldownOptions: {
            input: 'worker/main.ts',
            output: { format: 'iife', entryFileNames: 'sw.js' },
          },
        },
      });
    },
  };
};
