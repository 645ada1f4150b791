# How many there are, on the lower right corner of something.
with tone=green text=3
CountMark bottomright size=42,44 pos=-12,14
  + ImageView sprite=badge-{tone} takesTouches=false
  txt-count stretch margin=4,2,4,4
    + TextView text="{text}" fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor={tone.deep}
