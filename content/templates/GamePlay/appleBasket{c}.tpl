# A basket of one colour gives its cookies only to matches of that colour.
appleBasket{c} layer=8
  + StateAnimator animations=standing
  body at=0,0.25
    + BoardSprite sprite=appleBasket{c}
