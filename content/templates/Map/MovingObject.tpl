# The player beside the newest level. A tap on it leads back there.
MovingObject size=100,131
  + PinFlight
  + PlayerPin LevelUnlockSound=LevelUnlock2
  + TournamentPinLayout
  + PinCelebration
  + PinCrown
  + TournamentPin
  + SoundSource
  Content center size=78,102 pos=0,136
    + ImageView sprite=map-pin-pink
    + Button click=OnPinPressed
    face center size=38,38 pos=0,13
      + ImageView takesTouches=false
      + PlayerImage
