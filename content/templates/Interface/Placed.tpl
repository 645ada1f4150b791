# An element that stands elsewhere in a wide window. p and l: anchor and place, upright and wide; sp and sl: sizes.
with ap=0.5,0.5 al=0.5,0.5 p=0,0 l=0,0 sp=100,100 sl=100,100
Placed size={sp}
  + CustomAnchorSetter doUpdatePosition doUpdateSizeDelta Anchor_min_P={ap} Anchor_max_P={ap} Anchor_min_L={al} Anchor_max_L={al}
      Position_P={p} Position_L={l} size_P={sp} size_L={sl}
