# Makes ice-cream cups. The red light tells that the next move brings one.
yogurt_machine layer=8
  + StateAnimator animations=standing
  + ChangeYogurtColors
  body
    + sp2dSprite sprite=yogurt_machine
  mask
  img-red-light inactive at=0.22,0.2,-0.01 scale=0.2
    + SpriteView sprite=fx_glow color=#ff2a2a
