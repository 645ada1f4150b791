# The hammer swings back and strikes at 0.6 s. What it does then, flash included, is the game's work: some blows take longer.
hammer_animation layer=9
  hammer at=0.8,-0.05,-3.01
    + FrameAnimation animations=hammer clip=Strike autoPlay
    picture at=-0.35,0.35,0
      + SpriteView sprite=power-2 size=1.05,1.05 flipX
