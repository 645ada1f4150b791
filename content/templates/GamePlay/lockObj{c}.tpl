# A lock hangs from the top of its cell.
lockObj{c} layer=8
  + StateAnimator animations=lock
  body at=0,-0.29
    + BoardSprite sprite=lockObj{c}
