# A cake in its box, two or three cells wide. The slots show which sweets it waits for; the code lays them out.
with n=1,2
ring{n} layer=8
  box scale={(n+1)/2}
    + BoardSprite collection=big sprite=ring-box
    + StateAnimator animations=cakeBox
    front at=0,0,-0.03
      + BoardSprite collection=big sprite=ring-box-front
    lid at=0,0,-0.04
      + BoardSprite collection=big sprite=ring-box-lid
  cake scale=0.66 at=0,0,-0.02
    + BoardSprite collection=big sprite=cake
  ribbon at=0,0,-0.08 scale={(n+1)/2}
    + BoardSprite collection=big sprite=ring-ribbon
  repeat i=1..9
    bomb{i} inactive at=0,0,-0.1
      + BoardSprite sprite=balloon_1
      counter at=0.22,-0.2,-0.01
        + TextView text=1 fontSize=0.42 outlineWidth=0.16 outlineColor=#3b2415
