3LayerSounds
  + SoundSet Clips=charry_layer_break
