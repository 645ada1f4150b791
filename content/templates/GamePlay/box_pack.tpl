# Cuts the pineapple that lands on it.
box_pack layer=8
  + StateAnimator animations=standing
  body
    + BoardSprite sprite=box_pack
