BirdSounds
  + GameObjectSounds ListOfObjectSounds=Layer_Break_Sound,Bird_Collect_Sound
