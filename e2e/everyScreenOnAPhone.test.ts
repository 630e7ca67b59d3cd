/*
 * Registers the same tour on the phone, also sideways and with doubled text.
 */
import { openEveryScreen } from './everyScreen'
import { journey } from './journey'

openEveryScreen(journey)
