import { useEffect, useRef, useState } from 'preact/hooks';
import { PUSH_CHANGED } from '../core/push/pushState';

/**
 * What the phone says about its settings. It is asked again whenever those may have changed: when somebody comes
 * back to the page, or when alerts are turned on or off.
 */
export const usePhoneAnswer = <T>(
  ask: () => Promise<T>,
): [answer: T | undefined, askAgain: () => Promise<void>] => {
  const [answer, show] = useState<T>();
  const questions = useRef(0);
  const askAgain = async (): Promise<void> => {
    questions.current += 1;
    const question = questions.current;
    const value = await ask();
    // A slow answer must not replace a newer one.
    if (question === questions.current) show(() => value);
  };
  useEffect(() => {
    const askWhenVisible = (): void => {
      if (!document.hidden) void askAgain();
    };
    void askAgain();
    document.addEventListener('visibilitychange', askWhenVisible);
    window.addEventListener('focus', askAgain);
    window.addEventListener(PUSH_CHANGED, askAgain);
    return () => {
      questions.current += 1;
      document.removeEventListener('visibilitychange', askWhenVisible);
      window.removeEventListener('focus', askAgain);
      window.removeEventListener(PUSH_CHANGED, askAgain);
    };
  }, []);
  return [answer, askAgain];
};
