EggTraySounds
  + GameObjectSounds ListOfObjectSounds=egg_fly,egg_place
