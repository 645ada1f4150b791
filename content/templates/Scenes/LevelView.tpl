# One level to be played, without the screens around it: for those who make levels.
LevelView
  + Canvas match=0.5
  + BigWormSounds
  + SpiderSounds
  back pos=0,0,900
    + ImageView sortingOrder=-100 takesTouches=false
    + Backdrop picture=bg-map
  GamePlay stretch
    + LevelScreen Lessons=Lessons LevelRoot=board/GamePlayRootPanel ObjectiveRoot=top/objectives
        TopPanel=top StarPanel=top/stars movesText=top/moves scoreText=top/score BossObjectiveContainer=top/boss-colours BossCharacter=top/boss
    top top size=608,172 pos=0,-100
      + ImageView sprite=hud-panel takesTouches=false
      title topleft size=150,36 pos=88,-36
        + TextView text=Moves fontSize=28 color=#8a2a5c
      moves topleft size=170,100 pos=88,-92
        + TextView fontSize=76 minFontSize=30 color=#ffffff outlineWidth=0.14 outlineColor=#c2276f
      objectives center size=320,130 pos=-20,2 scale=0.8
        + HorizontalLayout spacing=6 align=MiddleCenter
        + ObjectiveRowsLayout
        repeat n=1..5
          objective-{n} inactive size=78,116
            + ImageView sprite=hud-slot takesTouches=false
            img-objective anchors=0.5,0.62,0.5,0.62 size=60,60
              + ImageView keepAspect takesTouches=false
            txt-Count bottom size=74,40 pos=0,22
              + TextView text=0 fontSize=28 minFontSize=16 color=#ffffff outlineWidth=0.16 outlineColor=#7b3fa8
      boss-colours inactive bottom size=270,60 pos=0,-30
        + HorizontalLayout spacing=6 align=MiddleCenter
        + BossColoursLayout
        repeat n=1..7
          objective-{n} inactive size=50,50
            img-objective center size=50,50
              + ImageView keepAspect takesTouches=false
      boss inactive center size=116,138 pos=-18,2
        use Interface/Boss name=figure scale=0.335
      stars right size=177,30 pos=-102,34
        + ImageView sprite=star-bar takesTouches=false
        repeat n=1..3
          star-panel-{n} center size=36,36
            + ImageView sprite=star-small-empty takesTouches=false
            star-enable inactive
              + ImageView sprite=star-small takesTouches=false
      score right size=180,50 pos=-102,-22
        + TextView text=0 fontSize=38 color=#ffffff outlineWidth=0.14 outlineColor=#c2276f
    board center pos=0,-36 scale=98
      GamePlayRootPanel
        use GamePlay/Board name=Board
    name bottom size=620,40 pos=0,34
      + TextView fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.16 outlineColor=#7b1850
