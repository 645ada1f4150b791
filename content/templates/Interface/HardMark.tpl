# On the ribbon of a window: this level is a hard one.
HardMark top inactive size=176,54 pos=0,76
  + ImageView sprite=badge-hard takesTouches=false
  + PreparedTween autoPlay kind=Scale to=0,0,1 isFrom time=0.4 ease=OutBack delay=0.25
  sparks inactive center size=1,1
    + ParticleView effect="sparkel"
  label stretch margin=14,15,14,12
    + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#660914
    + LocaleLabel textId=txt_hardLevel
