/*
 * Registers the tour of links and menu screens at desk width.
 */
import { openEveryScreen } from './everyScreen'
import { deskJourney } from './journey'

openEveryScreen(deskJourney)
