GiftBoxSounds
  + SoundSet Clips=Gift_box_break
