# Flashes over jelly that the player should see.
ice-highlight layer=8
  + SpriteView sprite=fx_glow sortingOrder=-4 color=#fff45a size=1.5,1.5
  sparkle
    + ParticleView effect=sparkel
