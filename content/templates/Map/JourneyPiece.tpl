# A land of the winding path: forty levels, from its foot to the stone of the next land.
with land=1
JourneyPiece size=500,260
  ground bottom pivot=0.5,0 size=500,300
    + ImageView sprite=journey-{land} takesTouches=false
  img-map-path bottom pivot=0.5,0 size=500,260
    + BezierSpline points=0,0|0,47|{land.bend},65|{land.bend},130|{land.bend},195|0,213|0,260
    img-path stretch
      img-path-enable stretch
        + ImageView sprite=journey-way-{land} fill=Vertical fillAmount=0 takesTouches=false
    img-line inactive size=2,2
    stone top size=64,66 pos=0,-4
      + ImageView sprite=map-dot takesTouches=false
    Text top size=54,40 pos=0,1
      + TextView text={land*40+1} fontSize=26 minFontSize=14 color=#8a2a5c
  # Whoever taps beside the house means this land, too.
  land bottom pivot=0.5,0 size=500,260
    + ImageView color=#ffffff00
    + Button click=OnMapButtonPressed
  map bottom pivot=0.5,0 size=150,200 pos={land.side},20
    + ImageView color=#ffffff00
    + Button click=OnMapButtonPressed
    star bottom size=136,44 pos=0,22
      + ImageView sprite=counter takesTouches=false
      icon left size=44,44 pos=8,2
        + ImageView sprite=star takesTouches=false
      Text stretch margin=32,3,8,9
        + TextView text=0/120 fontSize=26 minFontSize=14 color=#ffffff
