/** One file an area, each registering its endpoints. */
import './common'
import './login'
import './messages'
import './outside'
import './shop'
