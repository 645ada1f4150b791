# A drop of water on its way.
Egg layer=9
  + BoardSprite sprite=water-drop
