/** The phone's files: what its album holds, what the app keeps, and what it sends. */
import { Blob, Buffer } from 'node:buffer'
import { existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { root } from '../lib/install.mjs'

const denied = { code: 8, message: 'denied' }

/** `soon` answers a moment later, `may` asks the user, `during` counts what runs. */
export function phoneFiles({ system, www, module, soon, may, during }) {
  const placeOf = path => path.replace('file://', '').replace(/^_www/, www).replace(/^_doc/, system.files)
  const album = [`file://${join(www, 'static/logo-2.png')}`]
  const films = [`file://${join(root, 'backend/pictures/drive.mp4')}`]

  const pick = async (done, fail, { filter } = {}) => await may('android.permission.READ_EXTERNAL_STORAGE') ? done({ files: filter === 'video' ? films : album.slice(0, 1) }) : fail(denied)

  class Bitmap {
    loadBase64Data(data, done) {
      this.data = data.split(',')[1]
      soon(done)
    }

    save(path, _, done) {
      mkdirSync(dirname(placeOf(path)), { recursive: true })
      writeFileSync(placeOf(path), Buffer.from(this.data, 'base64'))
      soon(done, { target: path })
    }

    clear() {}
  }

  function createUpload(url, _, done) {
    const [body, headers] = [new FormData(), {}]
    return module({
      addData: (name, value) => body.append(name, value),
      addFile: (path, { key }) => body.append(key, new Blob([readFileSync(placeOf(path))]), basename(path)),
      setRequestHeader: (name, value) => void (headers[name] = value),
      start: () => during(() => fetch(url, { method: 'POST', headers, body }).then(async answer => done({ responseText: await answer.text() }, answer.status), () => done({}, 0))),
    })
  }

  return {
    placeOf,
    album,
    nativeObj: module({ Bitmap }),
    gallery: module({ pick, save: async (path, done, fail) => await may('android.permission.READ_EXTERNAL_STORAGE') ? (album.push(path), done({ path })) : fail(denied) }),
    camera: module({ getCamera: () => module({ captureImage: async (done, fail) => await may('android.permission.CAMERA') ? done(album[0]) : fail(denied) }) }),
    uploader: { createUpload },
    // The app keeps nothing that it has loaded, and shows it from the network.
    resolveLocalFileSystemURL: (path, done, fail) => existsSync(placeOf(path))
      ? soon(done, module({
          getMetadata: tell => soon(tell, { size: statSync(placeOf(path)).size }),
          // At its start the framework looks for what was left of an earlier one.
          createReader: () => ({ readEntries: tell => soon(tell, []) }),
        }))
      : soon(fail, { message: 'no file' }),
    getVideoInfo: ({ filePath, success }) => soon(success, { size: statSync(placeOf(filePath)).size, duration: 5, width: 540, height: 960 }),
  }
}
