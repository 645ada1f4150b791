4LayerSounds
  + SoundSet Clips=1-Layer,2-Layer,3-Layer,4-Layer
