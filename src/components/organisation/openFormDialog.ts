import type { Component } from 'vue'
import { openModal } from '@/platform/dialogs'

/** Opens one of the app's own forms, which a press beside it doesn't close. True when it was saved. */
export const openFormDialog = (form: Component, props: { title: string } & Record<string, unknown>, size: 'medium' | 'large') =>
  openModal<boolean>(form, props, { mustAnswer: true, closeicon: true, size })
