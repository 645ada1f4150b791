# The result of a lost level.
LevelFail stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + LevelFail ObjectiveTemplate=LevelFailed-Content/MainContent/Objectives-Content/template
      title=LevelFailed-Content/MainContent/Top-Panel/Image-Header/Text remark=LevelFailed-Content/MainContent/txt-almost
  use Interface/Shade
  LevelFailed-Content center size=560,640
    use Interface/Window name=MainContent height=640 stage=300 click=OnCloseButtonPressed
      girl top size=164,238 pos=0,-170
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      txt-almost bottom size=470,50 pos=0,288
        + TextView fontSize=36 smallestSize=20 color=#8a2a5c
        + LocaleText_uGUI txtID=txt_soClose
      Objectives-Content bottom size=490,112 pos=0,204
        + HorizontalLayout align=MiddleCenter spacing=14
        img-boss inactive size=80,104
          + ImageView sprite=boss keepAspect takesTouches=false
        template inactive size=92,112
          + ImageView sprite=hud-slot takesTouches=false
          icon center size=60,60 pos=0,18
            + ImageView fitDrawn takesTouches=false
          left center size=88,40 pos=0,-32
            + TextView fontSize=34 smallestSize=16 color=#c2276f
          status center size=40,40 pos=0,-32
            + ImageView keepAspect takesTouches=false
      Top-Panel
        level-fail-heart-fly topleft size=84,76 pos=452,-212
          + UIRectPosition PortraitAnchoredPosition=452,-212 LandScapeAnchoredPosition=184,-275
          + ImageView sprite=heart-empty takesTouches=false
          + PreparedTween autoPlay kind=Scale to=1.4,1.4,1 isFrom time=0.5 delay=0.4 ease=OutBounce
      use Interface/PillButton name=btn-replay id=txt_tryAgain tone=orange click=OnReplayButtonPressed font=52 bottom pos=0,90
