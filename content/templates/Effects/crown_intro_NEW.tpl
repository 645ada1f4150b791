# The crown that brings rewards for wins in a row. One of its looks is shown.
crown_intro_NEW layer=9
  + ParticleView effect="crown_unlock"
  golden_trophy
    + GroupAlpha
    + PreparedTween kind=Scale to=0,0,1 isFrom time=0.3 ease=OutBack autoPlay
    + PreparedTween kind=Fade amount=0 delay=2.2 time=0.2 autoPlay
    Trophy
      0 inactive
        + SpriteView sprite=crown-1 size=2.2,2.2
      1 inactive
        + SpriteView sprite=crown-1 size=2.2,2.2
      2 inactive
        + SpriteView sprite=crown-2 size=2.2,2.2
      3 inactive
        + SpriteView sprite=crown size=2.2,2.2
