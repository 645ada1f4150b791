# Lies over a won level while its specials go off; a tap anywhere ends the show.
tap_to_skip stretch
  + WindowTransition
  + tapToSkip
  area stretch
    + ImageView sprite=black-backlay color=#ffffff00
    + Button press=tapProcess
  hint bottom size=420,60 pos=0,120,-1
    + TextView text="Tap to skip" fontSize=34 color=#ffffff outlineWidth=0.16 outlineColor=#7b1850
    + LocaleText_uGUI txtID=txt_tapToSkip
    + PreparedTween kind=Scale to=1.08,1.08,1 time=0.7 loops=-1 loopKind=PingPong autoPlay ignoreTimeScale ease=InOutSine
