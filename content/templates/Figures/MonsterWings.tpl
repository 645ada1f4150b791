# The wings of a jelly monster beat all the time.
MonsterWings
  + FrameAnimation animations=monsterWings clip=Beat autoPlay
  left at=-0.22,0.02
    + SpriteView sprite=angel-wing
  right at=0.22,0.02
    + SpriteView sprite=angel-wing flipX
