# The count of a bee's jar.
TextMeshProContainerHBee layer=8
  + TextView text=5 fontSize=0.667 outlineWidth=0.18 outlineColor=#3b2415
  "letter back" inactive at=0,0,0.01
    + HideAfterDelay
    + ParticleView effect=honey_badge_blink
