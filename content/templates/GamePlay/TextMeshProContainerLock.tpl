# The count of a lock.
TextMeshProContainerLock layer=8
  + TextView text=5 fontSize=0.3 outlineWidth=0.18 outlineColor=#3b2415
