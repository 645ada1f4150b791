# The snowball that the boss throws at the board.
snowball layer=9
  ball scale=1.2
    + SpriteView sprite=snowball
    + FrameAnimation animations=snowball clip=Spin autoPlay
  flakes at=0,0,0.01
    + ParticleView effect="snowball trail"
