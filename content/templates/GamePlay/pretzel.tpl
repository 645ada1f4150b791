# A pretzel stands on the foot of its cell.
pretzel layer=8
  + StateAnimator animations=standing
  body at=0,0.25
    + BoardSprite sprite=pretzel
