appleBasket layer=8
  + StateAnimator animations=standing
  body at=0,0.25
    + BoardSprite sprite=appleBasket
