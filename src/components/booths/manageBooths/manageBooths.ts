export { default as VelCreateAppointmentTime } from './VelCreateAppointmentTime.vue'
