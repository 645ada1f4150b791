# The darkness behind a window. Takes every press beside it; with click, one beside the window does something.
Shade anchors=0.5,0.5,0.5,0.5 size=10000,10000
  + ImageView sprite=black-backlay
  + PreparedTween id=0 kind=Fade amount=1 time=0.15
  + PreparedTween id=1 kind=Fade amount=0 time=0.3 ease=InOutSine
