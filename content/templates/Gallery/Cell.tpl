Cell topleft pivot=0,1
  + ClipArea
  frame margin=3
    + ImageView color=#6d8db6
  place pos=0,10,-1 size=0
    + SortingGroup sortingOrder=100
  label bottomwide size=-8,24 pos=0,15,-100
    + TextView fontSize=15 minFontSize=8 outlineWidth=0.1 outlineColor=#20324d
