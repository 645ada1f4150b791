EggTraySounds
  + SoundSet Clips=egg_fly,egg_place
