PlusGenSounds
  + GameObjectSounds ListOfObjectSounds=plus_power_generates,plus_blast
