# The first thing a player sees, for as long as the game is read.
LoaderScene
  Camera-Main
    + AudioChecker
  OrientationDetector
    + OrientationDetector
  Canvas
    + Canvas match=1
    + CanvasScaleHandler
    + LoadingScreen_New
    use Interface/LoadingView
  use Map/RoadAhead
