# A special that is placed on the board from outside: its user sets the sprite.
Power-6 layer=9
  + BoardSprite sprite=butterflyMain
  glow at=0,0,0.01
    + ParticleView effect="special glow"
