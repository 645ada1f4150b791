# The time that is left. It hangs on the lower edge of a stage: "bottom pos=0,-8" there.
with text=00:00:00 width=190
Countdown size={width},54
  + ImageView sprite=counter takesTouches=false
  clock left size=56,56 pos=10,2
    + ImageView sprite=clock takesTouches=false
  txt-time stretch margin=44,0,14,4
    + TextView text="{text}" fontSize=30 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
