RainbowGenSounds
  + GameObjectSounds ListOfObjectSounds=layer_break,rainbowGen_blast
