JamSliceSounds
  + SoundSet Clips=bread_break,plate_break
