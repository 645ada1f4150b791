# The levels of a season: a winter road of its own, with a treasure at its end.
EpisodeScreen-Content-1-SPL stretch
  + ClipArea
  + ScrollView content=container
  back center size=3136,2688
    + WallpaperView sprite=map-waves-back rows=3
  container bottom pivot=0.5,0 size=640,3200
    Background stretch
      repeat i=1..5
        ground-{i} bottom pivot=0.5,0 size=1040,640 pos=0,{i*640-640}
          + ImageView color=#d9edff takesTouches=false
          mid center size=640,640
            + ImageView sprite=country-3-{i}-mid takesTouches=false
          left left size=200,640 pos=100,0
            + ImageView sprite=country-3-{i}-left takesTouches=false
          right right size=200,640 pos=-100,0
            + ImageView sprite=country-3-{i}-right takesTouches=false
    Episode-Level-Data stretch
      + LevelButtons
      "selected level" bottom size=150,103 inactive
        + ImageView sprite=map-level-ring takesTouches=false
      use Map/EventLevel name=Level-1 n=1 bottom pos=22,166
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-2 n=2 bottom pos=72,274
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-3 n=3 bottom pos=129,384
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-4 n=4 bottom pos=158,500
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-5 n=5 bottom pos=136,655
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-6 n=6 bottom pos=60,736
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-7 n=7 bottom pos=-66,839
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-8 n=8 bottom pos=-142,920
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-9 n=9 bottom pos=-142,1069
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-10 n=10 bottom pos=-61,1151
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-11 n=11 bottom pos=69,1254
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-12 n=12 bottom pos=150,1336
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-13 n=13 bottom pos=150,1485
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-14 n=14 bottom pos=74,1566
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-15 n=15 bottom pos=-52,1669
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-16 n=16 bottom pos=-128,1750
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-17 n=17 bottom pos=-129,1900
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-18 n=18 bottom pos=-56,1981
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-19 n=19 bottom pos=66,2084
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-20 n=20 bottom pos=139,2165
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-21 n=21 bottom pos=138,2314
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-22 n=22 bottom pos=59,2396
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-23 n=23 bottom pos=-69,2499
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-24 n=24 bottom pos=-148,2581
        disable
          ~ ImageView sprite=lock
      use Map/EventLevel name=Level-25 n=25 bottom pos=-147,2729
        disable
          ~ ImageView sprite=lock
      treasurePos bottom size=2,2 pos=66,2900
      Treasure_Box_Animation bottom size=150,130 pos=66,2920
        + Button click=OnSeasonTreasurePressed
        open center size=140,120
          + ImageView sprite=chest-open keepAspect takesTouches=false
        tresurebox center size=130,110
          + ImageView sprite=chest keepAspect takesTouches=false
      use Map/MovingObject name=MovingObject bottom inactive
        Content
          ~ ImageView takesTouches=false
          ~ Button enabled=false click=
  front center size=1760,1920
    + WallpaperView sprite=map-waves-front rows=3
