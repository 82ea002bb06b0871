import './core/ui/base.css';
import { bootApp } from './shell/bootApp';

bootApp();
