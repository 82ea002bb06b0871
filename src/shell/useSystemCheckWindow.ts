import { useEffect, useState } from 'preact/hooks';
import { onRequest } from '../core/page/requests';
import { OPEN_CHECK_EVENT } from '../domain/app/appEvents';

/** The System check over any page, for everybody who asks for it. */
export const useSystemCheckWindow = () => {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => onRequest(OPEN_CHECK_EVENT, () => setOpen(true)), []);
  return { isOpen, close: () => setOpen(false) };
};
