CookieJarSounds
  + GameObjectSounds ListOfObjectSounds=JarOpen,CookieCollect
