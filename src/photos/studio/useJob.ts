import { useState } from 'preact/hooks';

export interface Status {
  text: string;
  isFailure?: boolean;
}

/** One long job at a time, and the line that says how it is going. */
export const useJob = () => {
  const [isBusy, setBusy] = useState(false);
  const [status, setStatus] = useState<Status>({ text: '' });
  return {
    isBusy,
    status,
    say: (text: string, isFailure = false) => setStatus({ text, isFailure }),
    run: async (job: () => Promise<void>): Promise<void> => {
      setBusy(true);
      try {
        await job();
      } finally {
        setBusy(false);
      }
    },
  };
};

export type Job = ReturnType<typeof useJob>;
