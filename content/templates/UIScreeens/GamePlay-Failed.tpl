# Comes down over the board when a level is lost, before the offer to play on.
GamePlay-Failed stretch
  use Interface/Shade time=0.3
  banner center size=640,147
    + ImageView sprite=ribbon takesTouches=false
    + PreparedTween autoPlay kind=AnchorMove to=0,900 isFrom time=0.6 ease=OutBack
    # LossSequence.BannerTime removes it.
    + PreparedTween autoPlay kind=AnchorMove to=0,-900 time=0.4 delay=2.5 ease=InBack
    text top size=480,86 pos=0,-56
      + TextView fontSize=56 minFontSize=24 bend=3333 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549 shadowColor=#7c1549
      + LocaleLabel textId=txt_levelLost
