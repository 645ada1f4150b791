# A beaten bad bug falls off the board.
DevilSmall layer=9
  negative-demon-fly inactive
    + ParticleView effect="devil move"
  body
    wings
      + StateAnimator animations=bugWings speed=5
      left at=-0.221,-0.063
        + SpriteView sprite=devil-wing
      right at=0.221,-0.063
        + SpriteView sprite=devil-wing flipX
    figure at=0,-0.032
      + SpriteView sprite=devil-body
      hurt at=0,-0.02
        + SpriteView sprite=devil-hurt
