# The result of a won level.
LevelComplete stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + LevelComplete levelTitle=LevelComplete-Content/MainContent/Top-Panel/Image-Header/Text
      ScoreTitleText=LevelComplete-Content/MainContent/score/caption ScoreText=LevelComplete-Content/MainContent/score/value
      star1=LevelComplete-Content/MainContent/star-1 star2=LevelComplete-Content/MainContent/star-2 star3=LevelComplete-Content/MainContent/star-3
  + SoundSource
  use Interface/Shade
  rays center size=1500,1500
    + ImageView sprite=window-rays color=#ffffff66 takesTouches=false
    + PreparedTween autoPlay kind=Turn amount=360 isRelative wholeTurn time=60 ease=Linear loops=-1
  LevelComplete-Content center size=560,640
    use Interface/Window name=MainContent height=640 stage=292 click=OnCloseButtonPressed
      repeat n=1..3
        star-{n} top size={136+(n-1)*(3-n)*54},{136+(n-1)*(3-n)*54} pos={(n-2)*170},{-182+(n-1)*(3-n)*14} angle={(2-n)*10}
          + ImageView sprite=star-empty takesTouches=false
          star-active stretch
            + ImageView sprite=star takesTouches=false
      score bottom size=496,140 pos=0,232
        + ImageView sprite=row-panel takesTouches=false
        caption top size=380,34 pos=0,-28
          + TextView fontSize=28 smallestSize=16 color=#8a2a5c
          + LocaleText_uGUI
        value bottom size=440,84 pos=0,54
          + TextView fontSize=72 smallestSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#c2276f
      Bottom-Panel bottom size=500,110 pos=0,98
        use Interface/PillButton name=btn-next id=txt_next click=OnNextButtonPressed center
