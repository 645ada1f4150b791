# What one clip brings in a level: moves, and strikes of a power.
with id=1
ComboBanner inactive stretch
  strike top size=76,76 pos=80,-58
    + ImageView sprite=power-{id} keepAspect takesTouches=false
  times top size=76,60 pos=150,-58
    + TextView fontSize=44 color=#c2276f
  txt anchors=0,0,1,1 margin=24,100,24,66
    + TextView fontSize=32 minFontSize=18 wrap color=#7a2a8a
    + LocaleLabel
