# A cut pineapple on its way to its row.
pineAppleDish layer=9
  + sp2dSprite sprite=pineAppleDish
  slices at=0,0.12,-0.01 scale=0.8
    + sp2dSprite sprite=pineApple
