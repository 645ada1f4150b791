# A wrapped gift box.
giftPacking{c} layer=8
  + BoardSprite sprite=giftPacking{c}
