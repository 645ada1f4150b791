# A sector of the wheel with its moves, and the light on the rim beside it. turn: degrees to the left of the top.
with text=+5 turn=0
WheelSector center size=1,1 angle={turn}
  Reward center size=1,1
    Text center size=110,60 pos=0,150
      + TextView text="{text}" fontSize=50 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#5c0c35 shadowColor=#5c0c35
