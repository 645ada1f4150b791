HoneyCombSounds
  + SoundSet Clips=LidOpenSound,LidCloseSound,honeyCombBlastSound
