JamSliceSounds
  + GameObjectSounds ListOfObjectSounds=bread_break,plate_break
