# A card for each thing that a product brings, at most five in a row. The component copies "card".
with width=500 height=200 card=84
GoodsGrid size={width},{height}
  + GridLayout cellSize={card},{card*1.1} spacing=12,10 align=MiddleCenter limit=Columns count=5
  + GoodsGrid
  card inactive
    + ImageView sprite=stage-card takesTouches=false
    picture center size={card*0.64},{card*0.64} pos=0,{card*0.14}
      + ImageView keepAspect takesTouches=false
    text bottom size={card-8},{card*0.36} pos=0,{card*0.22}
      + TextView text=1 fontSize={card*0.34} minFontSize=16 color=#4c1d95
