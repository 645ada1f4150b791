PineAppleSounds
  + SoundSet Clips=cake_comes_out,cake_goes_up,cake_goes_into_cage
