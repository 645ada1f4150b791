# The egg of a good bug.
Angle layer=8
  eggFull
    + sp2dSprite sprite=positive-egg
  eggHalf inactive
    + sp2dSprite sprite="positive-egg half"
  "positive-egg shell" inactive at=0,0,-0.01
    + sp2dSprite sprite="positive-egg shell"
