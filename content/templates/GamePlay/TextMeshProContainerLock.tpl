# The count of a lock.
TextMeshProContainerLock layer=8
  + TextView text=5 fontSize=0.34 outlineWidth=0.16 outlineColor=#3b2415
