# The result of a lost level.
with component=LevelFail
LevelFail stretch
  + WindowTransition animatesOnClose isRemovedOnClose=false
  + {component} ObjectiveTemplate=LevelFailed-Content/MainContent/Objectives-Content/template
      titleText=LevelFailed-Content/MainContent/Top-Panel/Image-Header/Text remarkText=LevelFailed-Content/MainContent/txt-almost
  + HardLevelFrame MainContent=LevelFailed-Content/MainContent/frame CloseButton=LevelFailed-Content/MainContent/btn-close
      LevelHeader=LevelFailed-Content/MainContent/Top-Panel/Image-Header badge=LevelFailed-Content/MainContent/txt-hard
      title=LevelFailed-Content/MainContent/Top-Panel/Image-Header/Text
      badgeSparks=LevelFailed-Content/MainContent/txt-hard/sparks
  + SoundSource clip=LevelFailBGSound loop
  use Interface/Shade
  LevelFailed-Content center size=560,640
    use Interface/Window name=MainContent height=640 stage=300 click=OnCloseButtonPressed
      use Interface/HardMark name=txt-hard
      girl top size=164,238 pos=0,-170
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      txt-almost bottom size=470,50 pos=0,288
        + TextView fontSize=36 minFontSize=20 color=#8a2a5c
        + LocaleLabel textId=txt_soClose
      Objectives-Content bottom size=490,112 pos=0,204
        + HorizontalLayout align=MiddleCenter spacing=14
        img-boss inactive size=196,112
          picture left size=100,112
            + ImageView sprite=boss keepAspect takesTouches=false
          txt-health right size=104,60
            + TextView fontSize=48 minFontSize=14 color=#ffffff outlineWidth=0.1 outlineColor=#c2276f
        template inactive size=92,112
          + ImageView sprite=hud-slot takesTouches=false
          Image center size=80,60 pos=0,18
            + ImageView ignoreMargin takesTouches=false
          Text center size=88,40 pos=0,-32
            + TextView fontSize=34 minFontSize=16 color=#c2276f
          img-status center size=40,40 pos=0,-32
            + ImageView keepAspect takesTouches=false
      Top-Panel
        # The life that the level has cost flies away.
        level-fail-heart-fly topleft size=84,76 pos=452,-212
          + OrientedAnchoredPosition PortraitAnchoredPosition=452,-212 LandscapeAnchoredPosition=184,-275
          + ImageView sprite=heart-empty takesTouches=false
          heart center size=84,76
            + ImageView sprite=heart takesTouches=false
            + PreparedTween autoPlay kind=AnchorMove to=70,170,0 time=1.1 delay=0.7 ease=InQuad
            + PreparedTween autoPlay kind=Scale to=1.5,1.5,1 time=1.1 delay=0.7
            + PreparedTween autoPlay kind=Fade amount=0 time=0.7 delay=1.1
      use Interface/PillButton name=btn-replay id=txt_tryAgain tone=orange click=OnReplayButtonPressed font=52 bottom pos=0,90
  use Interface/FriendScores name=friends
