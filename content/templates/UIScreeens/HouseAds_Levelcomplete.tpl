# Other games, under a won level.
HouseAds_Levelcomplete bottomwide pivot=0.5,0 size=0,120
  + WonLevelGameStrip Content=strip/content IconTemplate=icon ScrollRect=strip
  strip center size=400,120
    + ClipArea
    + ScrollView content=content horizontal vertical=false
    content left pivot=0,0.5 size=400,120
      + HorizontalLayout spacing=21 padding=15,2,15,2 align=MiddleLeft
      + ContentFit width
  use Interface/GameStripIcon name=icon size=114
