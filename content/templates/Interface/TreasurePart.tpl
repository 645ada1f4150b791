# A power or coins in a locked treasure, with their number.
with picture=coins
TreasurePart size=96,100
  + ImageView sprite=power-button takesTouches=false
  icon stretch
    picture center size=66,66 pos=0,2
      + ImageView sprite={picture} keepAspect takesTouches=false
    mark bottomright size=42,44 pos=-12,14
      + ImageView sprite=badge-green takesTouches=false
    text bottomright size=34,38 pos=-12,15
      + TextView text=1 fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
