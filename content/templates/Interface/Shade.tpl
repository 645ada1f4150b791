# The darkness behind a window: it fades in as it is shown. Takes every press beside the window. To let one there do something, add
# "+ Button click=OnClose pressedLook=false": with the usual look the mouse wheel would reach what lies behind it.
# Between two windows the game keeps it dark; where nothing follows, and something beside the window is lit: "~ WindowShade enabled=false".
with time=0.15
Shade anchors=0.5,0.5,0.5,0.5 size=10000,10000
  + ImageView sprite=black-backlay color=#ffffff00
  + WindowShade
  + PreparedTween id=0 kind=Fade amount=1 time={time} autoPlay
  + PreparedTween id=1 kind=Fade amount=0 time=0.3 ease=InOutSine
