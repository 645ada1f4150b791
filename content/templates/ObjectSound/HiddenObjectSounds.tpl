HiddenObjectSounds
  + SoundSet Clips=hiddenObject_layer,hiddenObject_collect
