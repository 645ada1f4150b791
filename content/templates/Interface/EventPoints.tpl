# Points in an event, on the violet stage.
with icon=trophy text=
EventPoints inactive size=146,46
  + ImageView sprite=counter takesTouches=false
  icon left size=46,46 pos=12,1
    + ImageView sprite={icon} keepAspect takesTouches=false
  Text-Score stretch margin=36,2,12,6
    + TextView text="{text}" fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
