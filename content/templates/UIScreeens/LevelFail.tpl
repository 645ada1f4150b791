# The result of a lost level.
LevelFail stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + LevelFail ObjectiveTemplate=LevelFailed-Content/MainContent/Objectives-Content/template
      title=LevelFailed-Content/MainContent/Top-Panel/Image-Header/Text
  use Interface/Shade
  LevelFailed-Content center size=560,600
    + GroupAlpha
    + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.15
    + PreparedTween id=1 kind=Scale to=0.8,0.8,1 time=0.25 ease=InBack
    + PreparedTween id=1 kind=Fade amount=0 time=0.2 delay=0.05
    MainContent stretch
      frame stretch
        + ImageView sprite=window-frame
      girl center size=150,218 pos=-176,64
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      txt-almost center size=300,100 pos=80,114
        + TextView fontSize=38 smallestSize=20 wrap color=#8a2a5c
        + LocaleText_uGUI txtID=txt_soClose
      Objectives-Content center size=330,140 pos=80,-24
        + HorizontalLayout align=MiddleCenter spacing=10
        img-boss inactive size=90,120
          + ImageView sprite=boss keepAspect takesTouches=false
        template inactive size=100,130
          + ImageView sprite=hud-slot takesTouches=false
          icon center size=66,66 pos=0,20
            + ImageView keepAspect takesTouches=false
          left center size=96,40 pos=0,-40
            + TextView fontSize=34 smallestSize=16 color=#ffffff outlineWidth=0.16 outlineColor=#7b3fa8
          status center size=44,44 pos=0,-40
            + ImageView keepAspect takesTouches=false
      Top-Panel top size=600,138 pos=0,-9
        Image-Header stretch
          + ImageView sprite=ribbon
          Text stretch margin=60,6,60,48
            + TextView fontSize=50 smallestSize=22 color=#ffffff outlineWidth=0.14 outlineColor=#7b1850 shadowColor=#7b1850
            + LocaleText_uGUI
        level-fail-heart-fly topleft size=70,62 pos=118,-446
          + ImageView sprite=heart-empty takesTouches=false
          + PreparedTween autoPlay kind=Scale to=1.4,1.4,1 isFrom time=0.5 delay=0.4 ease=OutBounce
      btn-close topright size=80,84 pos=-10,-36
        + ImageView sprite=btn-close
        + Button click=OnCloseButtonPressed
      use Interface/PillButton name=btn-replay id=txt_tryAgain tone=orange click=OnReplayButtonPressed width=360 height=100 font=48 bottom pos=0,96
