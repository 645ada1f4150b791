GiftBoxSounds
  + GameObjectSounds ListOfObjectSounds=Gift_box_break
