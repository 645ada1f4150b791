# Words of a clip: there from a second on, for some seconds.
with id= from=0 lasts=4 y=-300
Caption center size=580,110 pos=0,{y}
  + GroupAlpha alpha=0
  + PreparedTween kind=Fade amount=1 time=0.3 delay={from} autoPlay ignoreTimeScale
  + PreparedTween kind=Fade amount=0 time=0.3 delay={from+lasts} autoPlay ignoreTimeScale
  + TextView text="{id}" fontSize=44 smallestSize=24 wrap color=#ffffff outlineWidth=0.16 outlineColor=#5a1aa8 shadowColor=#3a0d73
  + LocaleText_uGUI txtID={id}
