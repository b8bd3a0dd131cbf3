import { QueryCache, QueryClient } from "@tanstack/react-query";

/** Server data that screens fetch on demand. It stays as it is until somebody says that it is out of date. */
export const queryClient = new QueryClient({
  queryCache: new QueryCache(),
  defaultOptions: {
    queries: {
      refetchOnMount: false,
      refetchOnReconnect: false,
      refetchOnWindowFocus: false,
      staleTime: Number.POSITIVE_INFINITY,
      retry: 0,
    },
  },
});
