FrozenFruitSounds
  + SoundSet Clips=FrozenFruitBreak
