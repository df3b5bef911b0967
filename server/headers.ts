import type { FastifyHelmetOptions } from '@fastify/helmet'

/** What browsers let the app's page do, and nobody else's with it. Pictures and files can lie in a storage elsewhere. */
export const headers: FastifyHelmetOptions = {
  contentSecurityPolicy: {
    directives: {
      connectSrc: ["'self'", 'https:', 'wss:', 'blob:', 'data:'],
      frameSrc: ["'self'", 'https:', 'blob:'],
      imgSrc: ["'self'", 'https:', 'blob:', 'data:'],
      mediaSrc: ["'self'", 'https:', 'blob:'],
      // On a local network the service is reached without encryption.
      upgradeInsecureRequests: null,
    },
  },
  // Browsers complain about these where the address isn't encrypted.
  hsts: false,
  originAgentCluster: false,
  crossOriginOpenerPolicy: false,
}
