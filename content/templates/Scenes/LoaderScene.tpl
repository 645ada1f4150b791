# The first thing a player sees, for as long as the game is read.
LoaderScene
  Camera-Main
    + AudioChecker
  OrientationDetector
    + OrientationDetector
  # It stays until the road is drawn.
  LoaderCanvas survives
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup plane=200
    + LoadingScreen_New
    use Interface/LoadingView
  use Map/RoadAhead
