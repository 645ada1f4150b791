3LayerSounds
  + GameObjectSounds ListOfObjectSounds=charry_layer_break
