PlusGenSounds
  + GameObjectSounds ListOfObjectSounds=plus_power_generates
