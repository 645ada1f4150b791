# A cake in a locked box. The first hit opens the box.
LockerCake layer=8
  + BoardSprite sprite=locker_object
  locker_object inactive at=0,0,-0.1
    + ParticleView effect="cake box oper"
  Cake inactive
    + BoardSprite sprite=lockerCake
    + StateAnimator animations=standing
