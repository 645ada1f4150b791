# The player's coins. They come and go with their window; those within it wait for their turn. The label is "value".
with width=190 delay=0
Purse size={width},56
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.001 isFrom time=0.08 delay={delay}
  + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
  + ImageView sprite=counter takesTouches=false
  coin left size=58,58 pos=16,2
    + ImageView sprite=coin takesTouches=false
  value stretch margin=46,0,12,4
    + TextView text=0 fontSize=34 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
