# Comes down over the board when a level is lost, before the offer to play on.
GamePlay-Failed stretch
  use Interface/Shade
    + PreparedTween autoPlay kind=Fade amount=0 isFrom time=0.3
  banner center size=640,147
    + ImageView sprite=ribbon takesTouches=false
    + PreparedTween autoPlay kind=AnchorMove to=0,900 isFrom time=0.6 ease=OutBack
    + PreparedTween autoPlay kind=AnchorMove to=0,-900 time=0.4 delay=2.5 ease=InBack
    text stretch margin=60,6,60,52
      + TextView fontSize=52 smallestSize=22 color=#ffffff outlineWidth=0.14 outlineColor=#7b1850 shadowColor=#7b1850
      + LocaleText_uGUI txtID=txt_levelLost
