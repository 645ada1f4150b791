Lock-KeySounds
  + SoundSet Clips=key_in_bag,bag_break
