# A window that is upright and wide in turn, for components that follow a window's shape.
LittleWindow center size=104,160
  + ImageView sprite=stage-card color=#d9c4f5
  + ClipArea
  + OrientedSize portraitSize=104,160 landscapeSize=256,144 delay=0
