# The troll wants a sweet and gets another. Fifteen seconds.
Clip-Troll stretch
  back center
    + Backdrop picture=bg-map-4
  stage center size=560,560
    sweet center size=130,130 pos=60,-130
      + ImageView sprite=Candy_7_Wrapper takesTouches=false
      + PreparedTween kind=PunchScale to=0.2,0.2,0 time=1 loops=6 autoPlay ignoreTimeScale
      + PreparedTween kind=AnchorMove to=60,900,0 time=0.5 delay=8.2 ease=InBack autoPlay ignoreTimeScale
    troll center size=300,360 pos=-620,-30
      + ImageView sprite=boss keepAspect takesTouches=false
      + PreparedTween kind=AnchorMove to=-260,-30,0 time=1.4 delay=1 ease=InOutSine autoPlay ignoreTimeScale
      + PreparedTween kind=AnchorMove to=-110,-30,0 time=1.8 delay=4 ease=InOutSine autoPlay ignoreTimeScale
      + PreparedTween kind=Scale to=0,0,1 time=0.1 delay=8.4 autoPlay ignoreTimeScale
    use Clips/Actor name=dizzy sprite=boss-dizzy from=8.4 x=-110 y=-30 w=300 h=360
      + PreparedTween kind=Turn amount=8 time=0.8 delay=8.6 loops=-1 loopKind=PingPong ease=InOutSine autoPlay ignoreTimeScale
    use Clips/Actor name=flash sprite=fx_flash from=8.2 until=8.8 x=-60 y=90 w=320 h=320
    hammer center size=150,150 pos=420,420 angle=40
      + ImageView sprite=power-2 takesTouches=false
      + PreparedTween kind=AnchorMove to=-40,130,0 time=0.5 delay=7.7 ease=InQuad autoPlay ignoreTimeScale
      + PreparedTween kind=Turn amount=-30 time=0.5 delay=7.7 autoPlay ignoreTimeScale
      + PreparedTween kind=Scale to=0,0,1 time=0.3 delay=8.6 autoPlay ignoreTimeScale
    girl center size=250,370 pos=640,-20
      + ImageView sprite=girl keepAspect takesTouches=false
      + PreparedTween kind=AnchorMove to=190,-20,0 time=0.8 delay=6.4 ease=OutBack autoPlay ignoreTimeScale
      + PreparedTween kind=Scale to=0,0,1 time=0.1 delay=9.6 autoPlay ignoreTimeScale
    use Clips/Actor name=joy sprite=girl-joy from=9.6 x=190 y=-20 w=250 h=370
  use Clips/Caption id=clip_smells from=1.2 lasts=2.8
  use Clips/Caption id=clip_onlyOne from=4.3 lasts=2.6
  use Clips/Caption id=clip_notYours from=7.2 lasts=2.6
  use Clips/Caption id=clip_goals from=10.2 lasts=9
