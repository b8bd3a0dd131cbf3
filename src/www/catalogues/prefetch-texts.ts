import { catalogueLoader } from "./catalogue-loader.ts";

// The entry page imports this first: the texts are on their way while the rest of its code starts.
catalogueLoader.prefetch();
