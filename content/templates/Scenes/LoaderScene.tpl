# The first thing a player sees, for as long as the game is read.
LoaderScene
  Camera-Main
    + AudioFocus
  OrientationDetector
    + OrientationDetector
  # It stays until the road is drawn.
  LoaderCanvas survives
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup plane=200
    + SplashScreen
    use Interface/LoadingView
  use Map/RoadAhead
