import { markRaw, onScopeDispose, reactive } from 'vue'

interface Lifecycle {
  init?(): unknown
  destroy?(): unknown
}

/**
 * Makes a screen's controller live: its fields are reactive, its methods can be handed on, `init()` runs
 * now and `destroy()` with the end of the screen. Fields that begin with "_" hold services and stay as they are.
 */
export function useController<T extends object>(controller: T & Lifecycle): T {
  const vm = reactive(controller) as T & Lifecycle
  for (const [name, value] of Object.entries(controller)) {
    if (name.startsWith('_') && typeof value === 'object' && value && Object.isExtensible(value)) markRaw(value)
  }
  for (const name of methodsOf(controller)) {
    const method = Reflect.get(controller, name) as (...args: unknown[]) => unknown
    Object.defineProperty(controller, name, { value: method.bind(vm), configurable: true, writable: true })
  }
  onScopeDispose(() => vm.destroy?.())
  void vm.init?.()
  return vm
}

function methodsOf(controller: object): string[] {
  const names = new Set<string>()
  for (let type = Object.getPrototypeOf(controller); type !== Object.prototype; type = Object.getPrototypeOf(type)) {
    for (const [name, { value }] of Object.entries(Object.getOwnPropertyDescriptors(type))) {
      if (typeof value === 'function' && name !== 'constructor') names.add(name)
    }
  }
  return [...names]
}
