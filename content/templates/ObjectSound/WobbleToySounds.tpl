WobbleToySounds
  + SoundSet Clips=Wobble_Toy
