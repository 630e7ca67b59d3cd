/*
 * Searches the text of the sources for quoted screen names and compares them with the routes of
 * all features, so a misspelt name fails here and not when a user follows it.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import type { Feature } from './feature'

const features = import.meta.glob<Feature>('../components/**/*.{routes,public}.ts', { eager: true, import: 'default' })
const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(file => /(?<!\.test)\.(ts|vue)$/.test(file))

/** A screen's name where the code moves to it, or keeps it for the way back. */
const link = /(?:(?:state\.go|state\.href|openWindow|openWindowAhead)\(|(?:(?:previous|origin|create|edit)State|screen): )'([^']+)'/g

test('every screen that the code names has a route', () => {
  const names = Object.values(features).flatMap(({ routes }) => routes.map(({ name }) => name))
  const links = sources.flatMap(file =>
    [...readFileSync(`src/${file}`, 'utf8').matchAll(link)].map(([, name]) => ({ file, name })))
  // If the pattern matched nothing, the next check would pass without having compared a name.
  expect(links).not.toEqual([])
  expect(links.filter(({ name }) => !names.includes(name!))).toEqual([])
})
