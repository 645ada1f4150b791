CookieJarSounds
  + SoundSet Clips=JarOpen,CookieCollect
