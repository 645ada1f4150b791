# A cut pineapple on its way to its row.
pineAppleDish layer=9
  + BoardSprite sprite=pineAppleDish
  slices at=0,0.12,-0.01 scale=0.8
    + BoardSprite sprite=pineApple
