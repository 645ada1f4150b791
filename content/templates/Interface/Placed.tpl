# An element that stands elsewhere in a wide window. p and l: anchor and place, upright and wide; sp and sl: sizes.
with ap=0.5,0.5 al=0.5,0.5 p=0,0 l=0,0 sp=100,100 sl=100,100
Placed size={sp}
  + OrientedLevelPart setsPosition setsSize PortraitAnchorMin={ap} PortraitAnchorMax={ap} LandscapeAnchorMin={al} LandscapeAnchorMax={al}
      PortraitPosition={p} LandscapePosition={l} portraitSize={sp} landscapeSize={sl}
