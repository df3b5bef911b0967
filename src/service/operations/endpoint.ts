/** One operation of the service: its method and its path. */
export type Endpoint = `${'GET' | 'POST'} /api/${string}`
