# A rocket with a wick that burns down in five steps.
colorRocket layer=8
  + ColourRocket
  foot at=0,-0.34
    + SpriteView sprite=frog-foot
  wick5
    across at=-0.14,-0.27
      + SpriteView sprite=wick size=0.347,0.11
    upright at=-0.3,-0.06
      + SpriteView sprite=wick size=0.12,0.55
  wick4 inactive
    across at=-0.14,-0.27
      + SpriteView sprite=wick size=0.347,0.11
    upright at=-0.3,-0.06
      + SpriteView sprite=wick size=0.12,0.55
    spark at=-0.32,0.19,-0.01
      + ParticleView effect="rocket trail"
  wick3 inactive
    across at=-0.14,-0.27
      + SpriteView sprite=wick size=0.347,0.11
    upright at=-0.3,-0.21
      + SpriteView sprite=wick size=0.12,0.25
    spark at=-0.28,-0.1,-0.01
      + ParticleView effect="rocket trail"
  wick2 inactive
    across at=-0.14,-0.27
      + SpriteView sprite=wick size=0.347,0.11
    spark at=-0.23,-0.32,-0.01
      + ParticleView effect="rocket trail"
  wick1 inactive
    flame at=0,-0.34,0.01
      + ParticleView effect="rocket trail"
  use GamePlay/color_rocket_top_1 name=top at=0,0.06
