# What is taken off a price. Its text is "text".
with size=112 text=-50%
SaleSeal size={size},{size*1.033} angle=8
  + ImageView sprite=sale-seal takesTouches=false
  text stretch margin={size*0.12},{size*0.2},{size*0.12},{size*0.24}
    + TextView text="{text}" fontSize={size*0.32} minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#7a0a1a
