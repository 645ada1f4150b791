# An oven. Its door opens and shuts with every move.
EMOpenClose layer=8
  OpenClose
    + StateAnimator animations=oven
    door
      + BoardSprite sprite=EMOpenClose-open
  oven_break inactive at=0,0,-0.1
    + ParticleView effect=open_close_cage_blast
