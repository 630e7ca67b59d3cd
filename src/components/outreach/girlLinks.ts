/** What a girl's record tells of her links. */
export interface GirlLinks {
  video_profile_url?: string | null
  /** "PENDING" waits for her caregiver, "ACTIVE" is approved; with any other she has none. */
  video_profile_url_status?: string | null
  /** Her social sales link. */
  bisc_direct_url?: string | null
}
