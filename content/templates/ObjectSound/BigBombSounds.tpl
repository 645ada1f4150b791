BigBombSounds
  + GameObjectSounds ListOfObjectSounds=pumpkin_splat_Sound
