# A life on its way to the player's lives.
heart-animation-plus-1 layer=9
  + SpriteView sprite=heart size=0.8,0.8
  glow at=0,0,0.01
    + ParticleView effect="heart glow"
