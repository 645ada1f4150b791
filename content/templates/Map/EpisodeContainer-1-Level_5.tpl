# The map of the tournament over 5 levels.
EpisodeContainer-1-Level_5 stretch
  + ScrollView content=container
  + EventMapBackground
  container center size=1136,1136
    back stretch
      + ImageView sprite=event-map-5 takesTouches=false
    Episode-Level-Data center size=1136,1136
      + LevelButtons
      "selected level" center size=150,103 inactive
        + ImageView sprite=map-level-ring takesTouches=false
      use Map/EventLevel name=Level-1 n=1 center pos=108,-412
      use Map/EventLevel name=Level-2 n=2 center pos=119,-240
      use Map/EventLevel name=Level-3 n=3 center pos=-29,-122
      use Map/EventLevel name=Level-4 n=4 center pos=-150,16
      use Map/EventLevel name=Level-5 n=5 center pos=-65,180
      treasurePos center size=2,2 pos=116,238
      RewardButton center size=130,110 pos=0,338
        + ImageView sprite=chest
        + Button click=OnRewardsPressed
      garland center size=220,84 pos=0,436
        + ImageView sprite=map-garland takesTouches=false
        # It hangs by its upper end, swings now and then and glints.
        ball center pivot=0.5,1 size=46,60 pos=0,24
          + ImageView sprite=mirror-ball takesTouches=false
          + StateAnimator
          + DiscoBall
          + PreparedTween id=StartDiscoBallAnimation kind=Turn amount=16 time=3.6 curve="0:0 0.12:1 0.32:-0.8 0.52:0.55 0.72:-0.32 0.88:0.12 1:0"
          glint center size=30,30 pos=-8,0
            + ImageView sprite=fx_sparkle color=#ffffff00 takesTouches=false
            + PreparedTween id=StartDiscoBallAnimation kind=Fade time=1.2 curve="0:0 0.5:1 1:0"
            + PreparedTween id=StartDiscoBallAnimation kind=Turn amount=180 wholeTurn time=1.2
      level_disactive center size=100,60 inactive
        + ImageView sprite=map-cloud-1 keepAspect takesTouches=false
      use Map/LevelBurst name=level_unlock_particle center inactive
        + EventMapEffectScale
      use Map/MovingObject name=MovingObject center inactive
        ~ PinCelebration particles=../level_unlock_particle
        Content pos=65,45
          ~ ImageView takesTouches=false
          ~ Button enabled=false click=
