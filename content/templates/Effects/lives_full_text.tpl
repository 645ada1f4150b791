# Over the map, for those who ask for lives and have them all.
lives_full_text center size=470,84
  + GroupAlpha
  + DespawnAfterDelay delay=1.8
  + PreparedTween autoPlay kind=Scale to=0.5,0.5,1 isFrom time=0.3 ease=OutBack
  + PreparedTween autoPlay kind=Fade amount=0.01 isFrom time=0.15
  ground stretch
    + ImageView sprite=counter takesTouches=false
  heart left size=78,70 pos=34,2
    + ImageView sprite=heart takesTouches=false
  text stretch margin=80,4,24,8
    + TextView fontSize=38 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    + LocaleLabel textId=txt_livesFull
