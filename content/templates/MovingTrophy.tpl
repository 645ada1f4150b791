# The crown for wins in a row, on the head of the player's picture.
MovingTrophy size=50,40 inactive
  repeat n=1,2
    {n} center size=50,40 pos=0,46 inactive
      + ImageView sprite=crown-{n} keepAspect takesTouches=false
  3 center size=50,40 pos=0,46 inactive
    + ImageView sprite=crown keepAspect takesTouches=false
