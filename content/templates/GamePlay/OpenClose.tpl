# A cage. A hit opens it, the next one takes what is inside.
OpenClose layer=8
  + StateAnimator animations=cage
  door
    + BoardSprite sprite=openClose
