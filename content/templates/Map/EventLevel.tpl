# A level of a tournament or a theme. Its stars stand on their own, so that they can be drawn one by one.
with n=1
EventLevel size=96,92
  + ImageView sprite=map-level-grey
  + Button click=OnLevelButtonPressed
  disable stretch
    + ImageView sprite=map-level-grey takesTouches=false
  enable stretch
    + ImageView sprite=map-level-blue takesTouches=false
    star center size=96,40 pos=0,-34 inactive
      # One or two stars alone would stand beside the middle.
      places stretch inactive
        repeat i=1..3
          place-{i} center size=30,30 pos={i*27-54},{(i-1)*(i-3)*4-2}
            + ImageView sprite=star-small-empty takesTouches=false
      repeat i=1..3
        star_{i} center size=30,30 pos={i*27-54},{(i-1)*(i-3)*4-2}
          + ImageView sprite=star-small takesTouches=false
  txt-level-{n} center size=68,44 pos=0,8
    + TextView text={n} fontSize=36 minFontSize=16 color=#ffffff outlineWidth=0.12 outlineColor=#6b5876
