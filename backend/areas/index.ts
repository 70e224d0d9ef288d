/** One file an area, each registering its endpoints. */
import './common'
import './feeds'
import './login'
import './messages'
import './outside'
import './shop'
