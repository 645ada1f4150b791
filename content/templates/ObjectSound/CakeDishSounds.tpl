CakeDishSounds
  + SoundSet Clips=CakeBreak,CakeDishBreak
