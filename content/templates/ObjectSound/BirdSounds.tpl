BirdSounds
  + GameObjectSounds ListOfObjectSounds=Layer_Break_Sound
