# The costume that sweets wear while a season runs.
ghost layer=8
  img inactive
    + sp2dSprite sprite=theme-goodies-0
  Christmas_objects
    + StateAnimator animations=standing
    + christmasObjects goodiesObject=picture christmasGoodies1=theme-goodies-0 christmasGoodies2=theme-goodies-1
        christmasGoodies3=theme-goodies-2 christmasGoodies4=ghost christmasGoodies5=theme-goodies-0
    picture
      + SpriteView sprite=ghost
