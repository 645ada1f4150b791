# A wrapped gift box.
giftPacking{c} layer=8
  + sp2dSprite sprite=giftPacking{c}
