# A small bomb that a big one throws.
Bomb_{c} layer=9
  + BoardSprite sprite=Bomb_{c}
  bomb_sparks at=0.2,0.28,-0.01
    + ParticleView effect=bomb_sparks
