# The big counter, which leaves stones on three cells.
counterBig_{c} layer=8
  + StateAnimator animations=counter
  body at=0,0.3
    + sp2dSprite sprite=counterBig_{c}
