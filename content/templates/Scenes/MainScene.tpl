# The scene in which the whole game takes place.
MainScene
  Camera-Main
    + AudioFocus
  # All screens lie on this canvas. Those named here stand ready, the map before all; the others come from UIScreeens when they are opened.
  Canvas
    + Canvas match=1
    + CanvasScaleHandler
    + WindowShapeWatcher
    + BoardLayout
    use UIScreeens/EpisodeScreen
      + ControllersLoader ControllersRoot=../../ControllersRoot StackController=../../Controllers/StackManager rootCanvas=../rootCanvas
    rootCanvas inactive
      use UIScreeens/GamePlay inactive
      use UIScreeens/BoostScreen inactive
      use UIScreeens/LevelComplete inactive
      use UIScreeens/LevelFail inactive
    # Keeps it dark from one window to the next. Deeper than the windows, for those open above whatever lies beside them.
    Darkness
      sheet anchors=0.5,0.5,0.5,0.5 size=10000,10000
        + SortingGroup plane=1 sortingOrder=-1000
        + ImageView sprite=black-backlay color=#ffffff00 takesTouches=false
        + DarknessSheet
    use Interface/CommonSync inactive
    use Interface/SyncIcon name=Facebook-Sync inactive
    use Interface/SyncIcon name=Facebook-Sync-Successful mark=cheak-mark turns=false inactive
    use Interface/SyncIcon name=Facebook-Sync-Unsuccessful mark=cross-mark turns=false inactive
  Controllers
    # Only for those who make levels.
    Creator
      + CreatorTabLoader
      + SmallLevelSelector
    GameUIController
      + SoundSource clip=tap
      + GameUIController UICamera=/Camera-Main UICanvas=/Canvas BannerStrip=/Loading/banner-back
          loadingScreen=/Loading/loadingScreen loadingHintScreen=/Loading/loadingHintScreen
          popupSound=popupOpen RoundButtonSound=tapRound MenuMusic=music
          ButtonParticleContainer=ButtonParticles
      ButtonParticles
        None inactive
          + ParticleView effect="button tap"
      music
        + SoundSource clip=menuMusic loop
    StackManager
      + ScreenStack
    SavingWatch
      + SaveMonitor
    InputController
      + InputController
    MouseCursor
      + MouseCursor picture=mouse-arrow
    OrientationDetector
      + OrientationDetector
    LocaleManager
      + LocaleManager
    SessionManager
      + SessionManager
    FrequencyManager
      + StartCounter
  # Sleeps until the player has agreed to the terms.
  ControllersRoot inactive
    GameSwitches
      + GameSwitches
    UserProfile survives
      + UserProfile
      + HardLevelLoader
      + DifficultyLookup
      + LevelFormChooser
    LifeController
      + LifeController
    IpAddressManager
      + CloudSession
    DataBaseManager
      + CloudGateway startsSession
    UpdateManager
      + AddedEpisodes
    AdMobController
      + AdMobController
    ClipLoader
      + ClipLoader
    AdService
      + AdService startsByItself
    InAppDataManager
      + PurchaseManager startsByItself
    OtherGamesStart
      + OtherGamesStart
  # Above every window.
  Loading
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup plane=200
    # Lies behind the banner.
    banner-back inactive bottomwide size=0,78 pos=0,39
      + ImageView color=#fff4fb takesTouches=false
    loadingScreen inactive stretch
      + PlainLoadingScreen firstContent=content-1 secondContent=content-2
      # The sky of its picture, which is still being drawn when it is seen for the first time.
      + ImageView color=#97dcff takesTouches=false
      + GroupAlpha
      use Interface/LoadingView name=content-1
      use Interface/LoadingView name=content-2 girl=girl-joy inactive
    use Interface/LoadingTip name=loadingHintScreen inactive
