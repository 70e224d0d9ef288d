/** What is stored for whoever holds the phone. All other keys belong to its user, and are forgotten with him. */
const kept = [
  // The framework's own
  '__DC*',
  'UNI_*',

  // What the phone has seen, asked and loaded
  'LocalDict',
  'app_launch_time',
  'home_page',
  'isFirst',
  'launch_info',
  'novice_*',
  'older_site_user',
  'pav',
  'temp_picture',

  // Where it is, and how notices reach it
  'app_push_client_id',
  'currentCity',
  'currentLocation',
  'deviceId',
  'pushClientId',

  // A guest takes this with him through the login.
  'AppLoginSource',
  'CACHE_H5_ARTICLE_REPORT',
  'LOGIN_REDIRECT_INFO',
  'car',
  'share_path',

  // It lies under the id of its user, and waits for him.
  'lottery_paid_draws',
  'searchHistory*',
  'sent_*',
  'unsaved *',
]

export const staysOnPhone = (key: string) => kept.some(name => name.endsWith('*') ? key.startsWith(name.slice(0, -1)) : key === name)
