RainbowGenSounds
  + SoundSet Clips=layer_break,rainbowGen_blast
