PlusGenSounds
  + SoundSet Clips=plus_power_generates
