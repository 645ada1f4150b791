# A biscuit bomb, two or three cells wide. The slots show which sweets it waits for; the code lays them out.
with n=1,2
bigBomb{n} layer=8
  bigBombIdentifier
  cake scale={(n+1)/3}
    + BoardSprite collection=big sprite=bigBombCake
    + StateAnimator animations=bigBombRing
    spark inactive at=0.75,0.95,-0.01
      + ParticleView effect=bomb_sparks
  repeat i=1..9
    bomb{i} inactive at=0,-0.02,-0.1
      + BoardSprite sprite=bomb_1
      counter at=0.22,-0.2,-0.01
        + TextView text=1 fontSize=0.42 outlineWidth=0.16 outlineColor=#3b2415
