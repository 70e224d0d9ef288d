/** One file an area, each registering its endpoints. */
import './agreements'
import './common'
import './feeds'
import './login'
import './messages'
import './outside'
import './shop'
import './payment'
