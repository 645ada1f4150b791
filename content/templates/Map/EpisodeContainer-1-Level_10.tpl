# The map of the tournament over 10 levels.
EpisodeContainer-1-Level_10 stretch
  + ScrollView content=container
  + EventMapBackground
  container center size=1136,1136
    back stretch
      + ImageView sprite=event-map-10 takesTouches=false
    Episode-Level-Data center size=1136,1136
      + LevelButtons
      "selected level" center size=150,103 inactive
        + ImageView sprite=map-level-ring takesTouches=false
      use Map/EventLevel name=Level-1 n=1 center pos=143,-447
      use Map/EventLevel name=Level-2 n=2 center pos=125,-331
      use Map/EventLevel name=Level-3 n=3 center pos=-22,-278
      use Map/EventLevel name=Level-4 n=4 center pos=-165,-217
      use Map/EventLevel name=Level-5 n=5 center pos=-78,-127
      use Map/EventLevel name=Level-6 n=6 center pos=70,-77
      use Map/EventLevel name=Level-7 n=7 center pos=171,11
      use Map/EventLevel name=Level-8 n=8 center pos=30,76
      use Map/EventLevel name=Level-9 n=9 center pos=-116,130
      use Map/EventLevel name=Level-10 n=10 center pos=-115,233
      treasurePos center size=2,2 pos=116,248
      RewardButton center size=130,110 pos=0,348
        + ImageView sprite=chest
        + Button click=OnRewardsPressed
      level_disactive center size=100,60 inactive
        + ImageView sprite=map-cloud-1 keepAspect takesTouches=false
      use Map/LevelBurst name=level_unlock_particle center inactive
        + EventMapEffectScale
      use Map/MovingObject name=MovingObject center inactive
        ~ PinCelebration particles=../level_unlock_particle
        Content pos=65,45
          ~ ImageView takesTouches=false
          ~ Button enabled=false click=
