# A drop of water on its way.
Egg layer=9
  + sp2dSprite sprite=water-drop
