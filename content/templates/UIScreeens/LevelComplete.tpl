# The result of a won level.
LevelComplete stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + LevelComplete levelTitle=LevelComplete-Content/MainContent/ribbon/txt-title
      ScoreTitleText=LevelComplete-Content/MainContent/score/caption ScoreText=LevelComplete-Content/MainContent/score/value
      star1=LevelComplete-Content/MainContent/star-1 star2=LevelComplete-Content/MainContent/star-2 star3=LevelComplete-Content/MainContent/star-3
  + SoundSource
  use Interface/Shade
  rays center size=1500,1500
    + ImageView sprite=window-rays color=#ffffff66 takesTouches=false
    + PreparedTween autoPlay kind=Turn amount=360 isRelative wholeTurn time=60 ease=Linear loops=-1
  LevelComplete-Content center size=560,600
    + GroupAlpha
    + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.15
    + PreparedTween id=1 kind=Scale to=0.8,0.8,1 time=0.25 ease=InBack
    + PreparedTween id=1 kind=Fade amount=0 time=0.2 delay=0.05
    MainContent stretch
      frame stretch
        + ImageView sprite=window-frame
      repeat n=1..3
        star-{n} top size={130+(n-1)*(3-n)*40},{130+(n-1)*(3-n)*40} pos={(n-2)*145},{-196+(n-1)*(3-n)*10}
          + ImageView sprite=star-empty takesTouches=false
          star-active stretch
            + ImageView sprite=star takesTouches=false
      score center size=420,120 pos=0,-34
        + ImageView sprite=row-panel takesTouches=false
        caption top size=380,34 pos=0,-26
          + TextView fontSize=28 smallestSize=16 color=#8a2a5c
          + LocaleText_uGUI
        value bottom size=380,64 pos=0,44
          + TextView fontSize=54 smallestSize=24 color=#ffffff outlineWidth=0.14 outlineColor=#c2276f
      ribbon top size=600,138 pos=0,-9
        + ImageView sprite=ribbon
        txt-title stretch margin=60,6,60,48
          + TextView fontSize=50 smallestSize=22 color=#ffffff outlineWidth=0.14 outlineColor=#7b1850 shadowColor=#7b1850
          + LocaleText_uGUI
      btn-close topright size=80,84 pos=-10,-36
        + ImageView sprite=btn-close
        + Button click=OnCloseButtonPressed
      Bottom-Panel bottom size=500,110 pos=0,96
        use Interface/PillButton name=btn-next id=txt_next click=OnNextButtonPressed width=360 height=100 font=50 center
