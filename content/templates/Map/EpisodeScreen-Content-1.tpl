# The road through all levels: ten lands of forty, used again for every four hundred levels.
EpisodeScreen-Content-1 stretch
  + Canvas match=1
  + SortingGroup sortingOrder=-1000
  + ClipArea
  + ScrollView content=EpisodeContainer bottomPadding=200
  + RoadClouds frontClouds=CloudContainer/front backClouds=back
  + LandCulling
  + RoadScroller
  + RoadEnds
  + MapMemoryCleaner
  + RoadGrowth
  + RoadLevelRing ring=EpisodeContainer/LevelContainer/level_selected
  + RoadPainter currentLevelPicture=map_current lockedLevelPicture=map_locked
      unlockedLevelPictures=map_current,map_level_1,map_level_2,map_level_3
      unlockedHardLevelPictures=map_hard_0,map_hard_1,map_hard_2,map_hard_3
      UnlockedLevelButtonStroke=#0d5a1e CompletedLevelButtonStroke=#12408f HardLevelButtonStroke=#4a1a86 LockedLevelButtonStroke=#6b5876
  + MapRoad ground=EpisodeContainer scroll=. levelButtonRoot=EpisodeContainer/LevelContainer
      places=22,166|72,274|129,384|158,500|136,655|60,736|-66,839|-142,920|-142,1069|-61,1151|69,1254|150,1336|150,1485|74,1566|-52,1669|-128,1750|-129,1900|-56,1981|66,2084|139,2165|138,2314|59,2396|-69,2499|-148,2581|-147,2729|-65,2811|69,2914|151,2996|152,3144|73,3226|-57,3329|-136,3411|-137,3560|-63,3641|59,3744|133,3825|154,3980|126,4095|71,4205|22,4314
  back center size=2240,1920
    + WallpaperView sprite=map-waves-back rows=3
  EpisodeContainer bottom pivot=0.5,0 size=640,44920
    + RoadScale
    + RoadSides clouds=../CloudContainer
    + PinchZoom
    Background bottom pivot=0.5,0 size=640,44920
      # What is seen below the first and above the last land.
      use Map/Ground name=before land=10 i=7 ground=#ffc8a0 bottom pivot=0.5,0 pos=0,-640
      use Map/Ground name=after land=1 i=1 ground=#98dd55 bottom pivot=0.5,0 pos=0,44800
      repeat land
        repeat i=1..7
          use Map/Ground name={land}-{i} land={land} i={i} ground={land.ground} bottom pivot=0.5,0 pos=0,{land*4480+i*640-5120} inactive
      ComingSoon-Cloud bottom pivot=0.5,0 size=1040,640 inactive
        + ImageView sprite=map-soon takesTouches=false
      ComingSoon-Next bottom size=150,78 pos=-130,44776 inactive
        + ImageView sprite=map-sign
        + Button click=OnNextButtonPressed
        arrow center size=44,44 pos=0,14 angle=180
          + ImageView sprite=map-arrow keepAspect takesTouches=false
      ComingSoon-Pre bottom size=150,78 pos=-130,40 inactive
        + BannerAwareShift rise=40
        + ImageView sprite=map-sign
        + Button click=OnPreviousButtonPressed
        arrow center size=44,44 pos=0,14
          + ImageView sprite=map-arrow keepAspect takesTouches=false
    # Units of drawings: 126.6 of them are one of the scene.
    Sky bottom pivot=0.5,0 size=640,44920
      sails bottom pos=-164,664 scale=126.6
        + SpriteView sprite=map-sails
        + TurningDecor degreesPerFrame=-0.35
      vanes bottom pos=164,23858 scale=126.6
        + SpriteView sprite=map-vanes
        + TurningDecor degreesPerFrame=0.5
      repeat land
        use Map/LandSky name=sky-{land} land={land} balloon={land.balloon} side={land.side} bottom pos=0,{land*4480-4480}
      bee bottom pos=120,1660 scale=126.6
        use Map/Bee name=hive
    LevelContainer bottom pivot=0.5,0 size=640,44920
      + LevelButtons
      # Below the buttons.
      level_selected bottom size=10,10 inactive
        + RandomMapEffect effectObject=sparks
        level_selected center size=150,103 pos=0,-34
          + ImageView sprite=map-level-ring takesTouches=false
          + PreparedTween kind=Scale to=1.08,1.08,1 time=0.9 loops=-1 loopKind=PingPong ease=InOutSine autoPlay
        sparks inactive center size=2,2 pos=0,-30
          + ParticleView effect="level sparks"
          + EffectAboveMap
      repeat n=1..400
        use Map/LevelButton name=Level-{n} bottom inactive
      use Map/LevelBurst name=level_unlock_particle bottom inactive
        burst pos=0,-58
      last_level_stars bottom size=10,10 inactive
      use Map/MovingObject name=MovingObject bottom
        ~ PinCelebration particles=../level_unlock_particle
  CloudContainer center size=1760,1920
    front stretch
      + WallpaperView sprite=map-waves-front rows=3
