# A full count of an ice bag.
check layer=8 inactive
  + sp2dSprite sprite=Candy_1_Check
