# What something costs in coins, across its lower edge.
with tone=blue text=10 width=84
PriceMark bottom size={width},44 pos=0,0
  + ImageView sprite=small-button-{tone} takesTouches=false
  coin left size=28,28 pos=27,3
    + ImageView sprite=coin takesTouches=false
  txt-price stretch margin=42,0,10,6
    + TextView text="{text}" fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor={tone.deep}
