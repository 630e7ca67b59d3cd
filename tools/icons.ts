import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'
import { iconNames } from '../src/elements/icons.ts'

const all = resolve(import.meta.dirname, '../node_modules/@fortawesome/fontawesome-free/svgs')
const cache = resolve(import.meta.dirname, '../.cache')

/** Puts the icons in use into one picture, `virtual:icons.svg`: once loaded, they all show without a network too. */
export function icons(): Plugin {
  return {
    name: 'biscova-icons',
    resolveId(source) {
      if (source !== 'virtual:icons.svg') return
      writeIfChanged(`${cache}/icons.svg`, draw())
      return `${cache}/icons.svg`
    },
  }
}

/** The development server takes every write for an edit, and would update the open page. */
function writeIfChanged(file: string, text: string) {
  if (existsSync(file) && readFileSync(file, 'utf8') === text) return
  mkdirSync(cache, { recursive: true })
  writeFileSync(file, text)
}

function draw() {
  const files = iconNames.map(name => [`${all}/solid/${name}.svg`, `${all}/brands/${name}.svg`].find(existsSync)!)
  const pictures = files.map(file => readFileSync(file, 'utf8'))
  const license = /<!--.*?-->/s.exec(pictures[0]!)?.[0] ?? ''
  const symbols = pictures.map((picture, i) => picture
    .replace(/<!--.*?-->/s, '')
    .replace(/^<svg xmlns="[^"]*"/, `<symbol id="${iconNames[i]}"`)
    .replace('</svg>', '</symbol>')
    .replaceAll(' fill="currentColor"', '')
    .trim())
  return `<svg xmlns="http://www.w3.org/2000/svg">${license}${symbols.join('')}</svg>`
}
