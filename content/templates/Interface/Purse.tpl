# The player's coins. Its label is "value".
with width=190
Purse size={width},56
  + ImageView sprite=counter takesTouches=false
  coin left size=58,58 pos=16,2
    + ImageView sprite=coin takesTouches=false
  value stretch margin=46,0,12,4
    + TextView text=0 fontSize=34 smallestSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
