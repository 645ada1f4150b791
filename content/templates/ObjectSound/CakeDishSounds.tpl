CakeDishSounds
  + GameObjectSounds ListOfObjectSounds=CakeBreak,CakeDishBreak
