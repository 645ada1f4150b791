# Cuts the pineapple that lands on it.
box_pack layer=8
  + StateAnimator animations=standing
  body
    + sp2dSprite sprite=box_pack
