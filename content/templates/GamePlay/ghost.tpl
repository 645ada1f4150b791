# The costume that sweets wear while a season or their tournament runs.
ghost layer=8
  img inactive
    + BoardSprite sprite=ghost
  Christmas_objects
    + StateAnimator animations=standing
    + GoodiesWobble goodiesPicture=picture goodies1=ghost goodies2=ghost goodies3=ghost goodies4=ghost
        goodies5=ghost
    picture
      + SpriteView sprite=ghost
