# The count of a bee's jar.
TextMeshProContainerHBee layer=8
  + TextView text=5 fontSize=0.7 outlineWidth=0.16 outlineColor=#5a2c00
  "letter back" inactive at=0,0,0.01
    + ParticleView effect=sparkel
