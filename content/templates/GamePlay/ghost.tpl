# The costume that sweets wear while a season or their tournament runs.
ghost layer=8
  img inactive
    + sp2dSprite sprite=ghost
  Christmas_objects
    + StateAnimator animations=standing
    + christmasObjects goodiesObject=picture christmasGoodies1=ghost christmasGoodies2=ghost christmasGoodies3=ghost christmasGoodies4=ghost
        christmasGoodies5=ghost
    picture
      + SpriteView sprite=ghost
