# A gift box on the button of a level. The map places it, and lets it fall.
LevelGiftBox_{box} size=84,82
  + LevelGiftButton timer=time landingSound=giftLand
  + ImageView sprite=black-backlay color=#00000000
  + SoundSource
  + Button click=OnGiftButtonClicked
  Image stretch
    + ImageView sprite=gift-{box} keepAspect takesTouches=false
    + PreparedTween id=Idle kind=PunchScale to=0.06,0.06,0 time=1.6 loops=-1
    + PreparedTween id=FallDown kind=PunchScale to=0.3,-0.25,0 time=0.5
    + PreparedTween id=Touch kind=PunchTurn to=0,0,14 time=0.5
  time inactive bottom size=104,30 pos=0,-8
    + ImageView sprite=counter takesTouches=false
    txt-time stretch margin=6,0,6,3
      + TextView fontSize=20 minFontSize=12 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
      + LevelGiftEventTimer
