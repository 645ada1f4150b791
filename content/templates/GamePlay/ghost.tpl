# The costume that sweets wear while a season or their tournament runs.
ghost layer=8
  img inactive
    + BoardSprite sprite=ghost
  Christmas_objects
    + StateAnimator animations=standing
    + GhostWobble picture=picture look1=ghost look2=ghost look3=ghost look4=ghost
        look5=ghost
    picture
      + SpriteView sprite=ghost
