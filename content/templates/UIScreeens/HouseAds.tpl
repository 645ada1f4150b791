# Other games, under a level.
HouseAds bottomwide pivot=0.5,0 size=0,100
  + LevelGameStrip Content=strip/content IconTemplate=icon ScrollRect=strip
  strip center size=400,100
    + ClipArea
    + ScrollView content=content horizontal vertical=false
    content left pivot=0,0.5 size=400,100
      + HorizontalLayout spacing=9 padding=6,2,6,2 align=MiddleLeft
      + ContentFit width
  use Interface/GameStripIcon name=icon
