# The hammer swings back and strikes; the sweet breaks at 0.5 s.
hammer_animation layer=9
  + ParticleView effect="hammer strike"
  hammer at=0.55,0.1,-0.01 angle=-20
    + SpriteView sprite=power-1 size=1.1,1.1
    + FrameAnimation animations=hammer clip=Strike autoPlay
