# Flashes over jelly that the player should see.
ice-highlight layer=8
  + SpriteView sprite=fx_glow sortingOrder=-4 color=#ffffffb0 size=0.95,0.95
