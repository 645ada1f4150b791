# A rocket with a wick that burns down as sweets of its colour are collected.
colorRocket layer=8
  + ColourRocket
  foot at=0,-0.34
    + SpriteView sprite=frog-foot
  # Both parts of the wick are scaled towards the end that burns last.
  across at=0.0335,-0.27
    wick at=-0.1735,0
      + SpriteView sprite=wick size=0.347,0.11
  upright at=-0.3,-0.335
    wick at=0,0.275
      + SpriteView sprite=wick size=0.12,0.55
  spark inactive at=-0.32,0.19,-0.01
    + ParticleView effect="rocket trail"
  use GamePlay/color_rocket_top_1 name=top at=0,0.06
