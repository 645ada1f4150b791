# A colour rocket with its wick; nothing in the game sets it up yet.
colorRocket layer=8
  + ColourRocket
  ring_top at=0,-0.34
    + SpriteView sprite=frog-foot
  wick2 at=-0.14,-0.27
    + SpriteView sprite=wick size=0.347,0.11
  wick1 at=-0.3,-0.06
    + SpriteView sprite=wick size=0.12,0.55
  color_rocket_spark inactive at=-0.32,0.19,-0.01
    + ParticleView effect="rocket trail"
  use GamePlay/color_rocket_top_1 name=RocketTop at=0,0.06
