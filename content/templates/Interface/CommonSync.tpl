# Over everything while the game waits for an answer. Takes every press.
CommonSync stretch
  + SortingGroup plane=198
  dark anchors=0.5,0.5,0.5,0.5 size=10000,10000
    + ImageView color=#2a0f4a66
    + PreparedTween kind=Fade amount=0 isFrom time=0.25 delay=0.2 autoPlay ignoreTimeScale
  spinner center size=120,120
    + ImageView sprite=spinner takesTouches=false
    + PreparedTween kind=Fade amount=0 isFrom time=0.25 delay=0.3 autoPlay ignoreTimeScale
    + PreparedTween kind=Turn amount=-360 wholeTurn time=1.1 loops=-1 ease=Linear autoPlay ignoreTimeScale
