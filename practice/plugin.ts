import type { Plugin } from 'vite'
export function practice(): Plugin { return { name: 'biscova-practice' } }
