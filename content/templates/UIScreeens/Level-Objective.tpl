# What is to be done in the level. It opens over the board while that is still on its way.
Level-Objective stretch
  + WindowTransition animatesOnClose playsSound=false
  + ObjectivesPanel ObjectiveTemplate=Window/Objectives/template BossObjectivesTemplate=Window/Boss-Colours/template
      bossImage=Window/img-boss MessageText=Window/msg
  # A nearly square window has the moves beside it.
  use Interface/Placed name=Window ap=0.5,0.5 al=0.5,0.5 p=0,40 l=120,40 sp=600,300 sl=600,300
    + PreparedTween id=0 kind=Scale to=0.3,0.3,1 isFrom time=0.4 ease=OutBack
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.15
    + PreparedTween id=1 kind=Scale to=0.5,0.5,1 time=0.25 ease=InBack
    + PreparedTween id=1 kind=Fade amount=0 time=0.2 delay=0.05
    + GroupAlpha
    back stretch
      + ImageView sprite=hud-panel takesTouches=false
    img-boss inactive left size=140,168 pos=96,-4
      + ImageView sprite=boss keepAspect takesTouches=false
    msg top size=520,70 pos=0,-64
      + TextView fontSize=42 minFontSize=20 color=#8a2a5c wrap
      + LocaleLabel
    Objectives inactive bottom size=520,170 pos=0,112
      + HorizontalLayout align=MiddleCenter spacing=14
      template inactive size=118,150
        Image center size=100,74 pos=0,20
          + ImageView ignoreMargin takesTouches=false
        Text center size=110,48 pos=0,-46
          + TextView fontSize=44 minFontSize=16 color=#ffffff outlineWidth=0.16 outlineColor=#7b3fa8
    Boss-Colours inactive bottom size=340,130 pos=60,92
      + HorizontalLayout align=MiddleCenter spacing=14
      template inactive size=104,104
        Image center size=92,92
          + ImageView keepAspect takesTouches=false
