# An ice bag that is packed as a gift and leaves the board.
colorDiamond layer=8
  colorDiamondImage
    + sp2dSprite sprite=Candy_1_Diamond
    + StateAnimator animations=packing
