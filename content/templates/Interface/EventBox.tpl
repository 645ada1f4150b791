# What a level counts for in an event: its icon, the points so far, the player's rank. The event's own component fills it in.
with icon=trophy tone=purple score=0 rank=#1
EventBox topright pivot=1,1 size=150,58
  img-bg stretch
    + ImageView sprite=counter takesTouches=false
    img-icon left size=52,52 pos=14,1
      + ImageView sprite={icon} keepAspect takesTouches=false
    txt-score stretch margin=44,4,14,6
      + TextView text="{score}" fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    img-rank-bg bottomright size=52,34 pos=-18,-4
      + ImageView sprite=badge-{tone} takesTouches=false
      txt-rank stretch margin=4,2,4,4
        + TextView text="{rank}" fontSize=22 minFontSize=12 color=#ffffff outlineWidth=0.08 outlineColor={tone.deep}
