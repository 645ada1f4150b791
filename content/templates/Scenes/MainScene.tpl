# The scene in which the whole game takes place.
MainScene
  Camera-Main
    + AudioChecker
  # All screens lie on this canvas. Those named here stand ready; the others come from UIScreeens when they are opened.
  Canvas
    + Canvas match=1
    + CanvasScaleHandler
    + CheckOrientation
    + ReadyScreens
    use UIScreeens/EpisodeScreen
  Controllers
    GameUIController
      + SoundSource clip=tap
      + GameUIController UICanvas=/Canvas loadingScreen=/Loading/loadingScreen loadingHintScreen=/Loading/loadingHintScreen
          popupTransition=popupOpen ButtonTapSound2=tapRound UIBGSound=music
      music
        + SoundSource loop
    StackManager
      + StackManager
    InputController
      + InputController
    OrientationDetector
      + OrientationDetector
    LocaleManager
      + LocaleManager
    Constants
      + Constants
  # Above every window.
  Loading
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup plane=200
    loadingScreen inactive stretch
      + Loading
      + GroupAlpha
      back pos=0,0,0 stretch
        + ImageView
        + Backdrop picture=bg-menu
      spinner bottom size=96,96 pos=0,150
        + ImageView sprite=spinner
    loadingHintScreen inactive stretch
      + LoadingHint
      + GroupAlpha
      back pos=0,0,0 stretch
        + ImageView
        + Backdrop picture=bg-menu
      spinner bottom size=96,96 pos=0,150
        + ImageView sprite=spinner
