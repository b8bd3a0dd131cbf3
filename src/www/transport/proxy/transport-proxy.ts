import { Signal } from "#shared/signal/signal.ts";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
