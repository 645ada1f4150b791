# The gift on the level of a theme that earns it.
LevelGiftBox_ThemeReward size=84,82
  + LevelGiftButtonTheme landingSound=giftLand
  + ImageView sprite=black-backlay color=#00000000
  + SoundSource
  + Button click=OnGiftButtonClicked
  Image stretch
    + ImageView sprite=gift keepAspect takesTouches=false
    + PreparedTween id=Idle kind=PunchScale to=0.06,0.06,0 time=1.6 loops=-1
    + PreparedTween id=FallDown kind=PunchScale to=0.3,-0.25,0 time=0.5
    + PreparedTween id=Touch kind=PunchTurn to=0,0,14 time=0.5
