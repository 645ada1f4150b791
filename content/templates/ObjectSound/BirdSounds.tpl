BirdSounds
  + SoundSet Clips=Layer_Break_Sound,Bird_Collect_Sound
