# Lies over a won level while its specials go off; a tap anywhere ends the show.
tap_to_skip stretch
  + WindowTransition doAnimateOnDespawn
  + tapToSkip
  area stretch
    + ImageView sprite=black-backlay color=#ffffff00
    + Button press=tapProcess
  hint bottom size=420,60 pos=0,120,-1
    + TextView text="Tap to skip" fontSize=34 color=#ffffff outlineWidth=0.08 outlineColor=#7b1850
    + LocaleText_uGUI txtID=txt_tapToSkip
    + PreparedTween kind=Scale to=1.08,1.08,1 time=0.7 loops=-1 loopKind=PingPong autoPlay ignoreTimeScale ease=InOutSine
    # Gone before the board darkens for the last picture.
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.3
    + PreparedTween id=1 kind=Fade amount=0 time=0.12
