Lock-KeySounds
  + GameObjectSounds ListOfObjectSounds=key_in_bag,bag_break
