# The crown for wins in a row, on the player's picture.
MovingTrophy size=50,40 inactive
  repeat n=1,2
    {n} stretch inactive
      + ImageView sprite=crown-{n} keepAspect takesTouches=false
  3 stretch inactive
    + ImageView sprite=crown keepAspect takesTouches=false
