# The game that begins with a bar which fills, and goes on with the map.
BarFirst
  Camera-Main
    + AudioFocus
  OrientationDetector
    + OrientationDetector
  LoaderCanvas
    + Canvas match=1
    + CanvasScaleHandler
    + LoadingBarScreen bar=bar/filled
    use Interface/LoadingView
    bar bottom size=420,14 pos=0,50
      + ImageView color=#00000066 takesTouches=false
      filled stretch
        + ImageView color=#ffcf3a fill=Horizontal fillAmount=0 takesTouches=false
