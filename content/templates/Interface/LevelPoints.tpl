# Points of a won level, across the lower edge of its mark.
LevelPoints inactive bottom size=76,30
  + ImageView sprite=counter takesTouches=false
  img-icon left size=28,28 pos=10,1
    + ImageView keepAspect takesTouches=false
  txt-Score stretch margin=24,1,8,4
    + TextView fontSize=22 minFontSize=12 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
