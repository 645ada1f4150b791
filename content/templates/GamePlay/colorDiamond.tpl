# An ice bag that is packed as a gift and leaves the board.
colorDiamond layer=8
  colorDiamondImage
    + BoardSprite sprite=Candy_1_Diamond
    + StateAnimator animations=packing
