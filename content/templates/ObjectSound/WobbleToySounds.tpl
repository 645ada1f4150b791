WobbleToySounds
  + GameObjectSounds ListOfObjectSounds=Wobble_Toy
