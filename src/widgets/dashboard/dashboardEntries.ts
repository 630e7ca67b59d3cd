import type { Id } from '@/services/vocabulary/id'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'

/** Any part of a dashboard's answer may be null or missing. Quantities are packages, money is dollars. */
export type Sparse<T> = { [Name in keyof T]?: T[Name] | null }
export type Figures<Name extends string> = Sparse<Record<Name, number>>

export interface CookieTally { id: Id, quantity?: number | null }

export type DashboardRefresh = Sparse<{
  last_refresh_date: string
  /** Seconds until the figures may be counted anew. */
  next_refresh_time: number
  show_refresh_button: boolean
}>

export type MessageRecord = { id: number } & Sparse<{
  subject: string
  /** Markup. */
  message: string
  date: string
  sender: string
  image_url: string
  /** "CHEER", "MESSAGE" or "MESSAGE_TROOP" */
  type: string
  status: string
}>

export type TaskRecord = { id: number } & Sparse<{ title: string, description: string, due_date: string }>

export type TroopGoal = Sparse<{ goal: number, sold: number, description: string }>

export type TroopGirlSummary = { id: number }
  & Figures<'sold' | 'goal' | 'cheers'>
  & Sparse<{ name: string, url: string, status: string, active: boolean }>

type Texts<Name extends string> = Sparse<Record<Name, string>>

/** What the dashboards read of a girl's record. */
export type GirlDetails = Texts<'first_name' | 'last_name' | 'status' | 'phone_number' | 'email' | 'image_url'>
  & Texts<'girl_troop_cont_name' | 'girl_troop_email' | 'girl_troop_phone'>
  & Sparse<{ parent: Texts<'first_name' | 'last_name'>, address: Texts<'street' | 'suite' | 'city' | 'state' | 'zip'> }>

export type GirlSales = Sparse<{
  sales: Figures<'quantity' | 'total_owed' | 'amount_paid'>
  booth: Figures<'quantity' | 'cookie_share'>
  online_order: Figures<'ecard_quantity' | 'biscova_keyed' | 'social_link'>
  girl_delivery: Figures<'ecard_quantity' | 'biscova_keyed' | 'biscova_social'>
  /** Her other orders, as from door to door. */
  cookies: CookieTally[]
  sales_goal: number
  /** The ids of the level that she has chosen, and of the one that she has reached. */
  recognition_goal: number
  recognition_plan_level_id: number
}>

export type RecognitionGoalLevel = { id: number } & Sparse<{
  name: string
  min: number
  max: number
  /** A server gives the rewards in one of these two forms: plain, or in groups to choose from. */
  items: Sparse<{ name: string, url: string }>[]
  items_list: RecognitionItem[][]
}>

export type RecognitionGoals = Sparse<{ type: 'LEVEL' | 'RANGE', plan: RecognitionGoalLevel[] }>

export interface GirlSkill { id: number, name: string, image_url?: string | null }

export interface ActivityPlanEntry {
  id: number
  skill_id: number
  description: string | null
  plans: boolean | null
  achieved: boolean | null
  actions?: Sparse<{ editable: boolean, deletable: boolean }> | null
}
