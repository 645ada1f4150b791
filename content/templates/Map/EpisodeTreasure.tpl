# The treasure beside the last level of a land.
EpisodeTreasure center size=104,92
  + EpisodeTreasure
  + ImageView sprite=black-backlay color=#00000000
  + Button click=OnTreasurePressed
  # It waits for the player.
  shine inactive center size=230,230 pos=0,4
    + ImageView sprite=window-rays color=#ffffff takesTouches=false
    + PreparedTween kind=Turn amount=-360 wholeTurn time=9 loops=-1 ease=Linear autoPlay
  closed stretch
    + ImageView sprite=chest keepAspect takesTouches=false
  open inactive stretch
    + ImageView sprite=chest-open keepAspect takesTouches=false
  mark inactive topright size=40,40 pos=-20,-4
    + ImageView sprite=badge-new keepAspect takesTouches=false
    + PreparedTween kind=Scale to=1.2,1.2,1 time=0.6 loops=-1 loopKind=PingPong ease=InOutSine autoPlay
