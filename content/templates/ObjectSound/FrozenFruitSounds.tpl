FrozenFruitSounds
  + GameObjectSounds ListOfObjectSounds=FrozenFruitBreak
