# The designers' box: components that hang nowhere yet, at work. Each is here as it would hang in a template.
Components
  + Canvas match=0.7
  + ComponentsDemo samples=samples list=view/content
  + SceneLocaleManager
  ground
    + Backdrop picture=bg-games
  view stretch margin=10,10,10,0
    + ClipArea
    + ScrollView content=content
    content topwide pivot=0.5,1 size=0,100
      + VerticalLayout spacing=26 padding=0,14,0,30 controlWidth expandWidth controlHeight
      + ContentFit height
      hint size=100,32
        + TextView text="Tap a picture to let it begin again" fontSize=28 minFontSize=18 color=#ffffff
  samples inactive
    "Places, upright and wide"
      use Gallery/LittleWindow name=OrientedPosition
        star size=48,48
          + ImageView sprite=star
          + OrientedPosition setsPosition portraitPosition=0,46 landscapePosition=86,0
      use Gallery/LittleWindow name=OrientedObjectPosition
        star at=0,0 scale=60
          + SpriteView sprite=star
          + OrientedObjectPosition setsPosition portraitPosition=0,-46 landscapePosition=-86,0
      use Gallery/LittleWindow name=OrientedRotation
        arrow size=60,60
          + ImageView sprite=map-arrow keepAspect
          + OrientedRotation setsRotation landscapeRotation=0,0,90
      use Gallery/LittleWindow name=OrientedPivot
        star size=48,48
          + ImageView sprite=star
          + OrientedPivot portraitPivot=TopCenter landscapePivot=BottomRight
      use Gallery/LittleWindow name=OrientedHelpRect
        star size=48,48
          + ImageView sprite=star
          + OrientedHelpRect setsPosition portraitAnchorMin=0.5,0 portraitAnchorMax=0.5,0 portraitPosition=0,34 landscapeAnchorMin=0,0.5 landscapeAnchorMax=0,0.5 landscapePosition=34,0
      use Gallery/LittleWindow name=TextBoxPointer
        box size=70,44
          + ImageView sprite=row-panel
          + TextBoxPointer portraitPosition=-8,40 landscapePosition=-70,20 portraitPointerPosition=14,0 landscapePointerPosition=0,-14 portraitLevelsWithPlaceBelow=4,9,41,1221,1401 landscapeLevelsWithPlaceBelow=3,4,5,9,10,11,16,18,21,27,31,36,41,51,81,121,161,301,381,441,581,801,1021,1101,1221,1401,2301 landscapeLevelsWithFixedPointer=1
          tag size=28,28
            arrow stretch angle=90
              + ImageView sprite=map-arrow keepAspect
      use Gallery/LittleWindow name=TournamentBarPlace
        trophy size=48,48
          + ImageView sprite=trophy keepAspect
          + TournamentBarPlace setsPosition anchorMinWithoutBoss=0.5,0.5 anchorMaxWithoutBoss=0.5,0.5 positionWithoutBoss=0,46
    "Sizes, upright and wide"
      use Gallery/LittleWindow name=OrientedSize
        panel center
          + ImageView sprite=row-panel color=#ffffff
          + OrientedSize portraitSize=70,120 landscapeSize=210,60 delay=0
      use Gallery/LittleWindow name=OrientedWidthAndHeight
        star center
          + ImageView sprite=star
          + OrientedWidthAndHeight portraitSize=60,60 landscapeSize=120,120
      use Gallery/LittleWindow name=OrientedOffsets
        panel stretch margin=34,26,34,26
          + ImageView sprite=row-panel
          + OrientedOffsets
      use Gallery/LittleWindow name=UIBackground
        land
          + ImageView sprite=event-map-5
          + UIBackground
      use Gallery/LittleWindow name=BannerAwareSize
        banner bottom pivot=0.5,0
          + ImageView sprite=row-panel
          + BannerAwareSize portraitSizeWithoutBanner=90,30 landscapeSizeWithoutBanner=230,30
      use Gallery/LittleWindow name=OrientedEffectScale
        sparks at=0,0
          + ParticleView effect="ice cold smoke-blue"
          + OrientedEffectScale
      use Gallery/LittleWindow name=CurrentLevelMark
        mark at=0,0
          + CurrentLevelMark
          sparks
            + ParticleView effect="ice cold smoke-blue"
          ring
            + ParticleView effect="heart glow"
    "Rows and grids, upright and wide"
      use Gallery/LittleSweets name=OrientedLayoutGroup
        + HorizontalLayout
        + OrientedLayoutGroup portraitSpacing=-12 landscapeSpacing=24 portraitAlignment=MiddleCenter landscapeAlignment=MiddleCenter
      use Gallery/LittleSweets name=OrientedGrid
        + GridLayout cellSize=40,40 count=2
        + OrientedGrid portraitGridAlignment=LowerCenter landscapeGridAlignment=UpperRight portraitConstraints=Columns landscapeConstraints=Rows
      use Gallery/LittleSweets name=OrientedGridConstraint
        + GridLayout cellSize=38,38 align=MiddleCenter limit=Columns
        + OrientedGridConstraint portraitConstraint=1 landscapeConstraint=4 delay=0
    "Turning and waving"
      SpinningObject size=110,110
        + ImageView sprite=star
        + SpinningObject rotationPerFrame=0,0,2
      SwayingObject size=110,150
        + ImageView sprite=hand
        + SwayingObject
      BeckoningThumb at=0,0
        + SpriteView sprite=hand
        + BeckoningThumb
      DiscoBall size=120,120
        + ImageView sprite=wheel keepAspect
        + StateAnimator
        + PreparedTween id=StartDiscoBallAnimation kind=Turn amount=360 wholeTurn time=2
        + DiscoBall
    Hands
      DraggingHand at=-0.6,0.45
        + SpriteView sprite=Candy_1
        + InView enter=OnHand
        use Gallery/Hand
          + DraggingHand
      HandBetweenCells at=0,0.3
        + HandBetweenCells fromCell=from toCell=to hand=Hand releaseWay=0,-0.4
        + InView enter=StartDragging
        from at=-0.8,0
          + SpriteView sprite=Candy_1
        to at=0.8,0
          + SpriteView sprite=Candy_2
        use Gallery/Hand scale=0.01136
    "Coming in"
      GroupFadeIn size=120,120
        + ImageView sprite=chest keepAspect
        + GroupAlpha alpha=0
        + GroupFadeIn group=.
      AnimationDelay at=0,0
        + SpriteView sprite=star
        + StateAnimator animations=lamp enabled=false
        + AnimationDelay delayTime=1.5
      CircleFadeEffect size=240,150
        + ImageView color=#4a1c80
        + CircleFadeEffect Opening=0.3
      CircleFade at=0,0 scale=0.01
        screen scale=100
          girl size=0.3,0.4
            + ImageView sprite=girl keepAspect
          ground size=1.6,1
            + ImageView color=#4a1c80
            + CircleFadeEffect
            + CircleFade
      SingleCircleFade size=120,160
        + ImageView sprite=girl keepAspect
        screen
          ground center size=100,60 scale=0
            + ImageView color=#4a1c80
            + CircleFadeEffect
            + SingleCircleFade
    "Going away"
      DestroyLater size=110,110
        + ImageView sprite=star
        + DestroyLater delay=1.5
      StartCover size=110,156
        + StartCover
        + ImageView color=#7a4cc4
        repeat n=1..3
          picture-{n} inactive
            + ImageView sprite=Candy_{n} keepAspect
      TimedMapEffect at=0,0
        + ParticleView effect="ice cold smoke-blue"
        + TimedMapEffect isDestroyedAtEnd duration=2
      DestroyOnCall size=120,120
        + ImageView sprite=icecream keepAspect
        + Button click=DestroySelf
        + DestroyOnCall
      JellyMonsterEvents size=120,120
        + ImageView sprite=jar-2 keepAspect
        + StateAnimator
        + PreparedTween id=JellyMove kind=PunchScale to=0.3,0.3,0 time=0.6
        body
          jelly size=60,60
            + ImageView sprite=btn-play keepAspect
            + Button click=StartMove
            + JellyMonsterEvents
    Effects
      ParticleCannon size=100,100
        + ImageView sprite=ColorGun_1 keepAspect
        + Button click=Fire
        + ParticleCannon shot=shot
        shot inactive
          + ParticleView effect="star burst"
      EffectHiddenByWindows size=240,140
        + ImageView sprite=stage-card color=#7a4cc4
        + EffectHiddenByWindows particleContainer=hearts screenName=""
        hearts inactive
          + ParticleView effect="heart glow"
      RandomParticles size=240,140
        + ImageView sprite=stage-card color=#7a4cc4
        + RandomParticles particles=1,2,3
        repeat n=1..3
          {n} size=10,10 pos={n*76-152},0
            + ParticleView effect="heart glow"
    Texts
      WrappedTextSetter at=0,0
        + TextView fontSize=0.3 color=#8a2a5c
        + WrappedTextSetter textWrapWidth=1.3
        + InView enter="WrapText(Breaks into lines that are no wider than this)"
      WrappedText at=0,0
        + TextView text="The text that is there in several lines" fontSize=0.3 color=#8a2a5c
        + WrappedText textWrapWidth=1.3
        + InView enter=Wrap
      FormattedLocaleText size=240,80
        + TextView fontSize=34 color=#8a2a5c
        + FormattedLocaleText TextId=txt_level Placeholder=### Replacement=12
      OtherGamesLabel size=240,80
        + TextView fontSize=34 color=#8a2a5c
        + OtherGamesLabel textId=txt_moreGames
      TextOnTop size=120,120
        + TextView text="In front" fontSize=44 color=#ffffff outlineWidth=0.1 outlineColor=#8a2a5c
        + TextOnTop
        star
          + ImageView sprite=star
      BlastTournamentTimer size=240,80
        + TextView fontSize=40 color=#c2276f
        + BlastTournamentTimer
      StarTournamentTimer size=240,80
        + TextView fontSize=40 color=#c2276f
        + StarTournamentTimer
      LeagueUserScore size=240,80
        + TextView fontSize=40 color=#c2276f
        + LeagueUserScore
    Languages
      EnglishOnly size=240,80
        + TextView text="Only in English" fontSize=34 color=#8a2a5c
        + EnglishOnly objectsToHide=.
      DebugLanguageCycler size=240,80
        + TextView text="Only with --developer" fontSize=22 color=#8a2a5c
        cycler
          + ImageView sprite=row-panel
          + DebugLanguageCycler languageText=name
          name stretch margin=12,0,66,6
            + TextView fontSize=34 minFontSize=18 color=#8a2a5c
          btn-next right size=60,64 pos=-34,0
            + ImageView sprite=btn-next
            + Button click=OnNextButtonPressed
    Pictures
      use Gallery/LittleWindow name=OrientedImage
        picture center
          + ImageView sprite=star
          + OrientedImage image=. portraitPicture=star landscapePicture=chest
      SeasonImage size=110,110
        + ImageView sprite=Candy_1
        + Button click=OnSeasonChanged(true)
        + SeasonImage image=. themeImage=ghost
      HangingDecoration size=220,110
        petal left size=60,60 pos=30,0
          + ImageView sprite=petal
        chest right size=110,110 pos=-55,0
          + ImageView sprite=chest keepAspect
          + HangingDecoration decoration=../petal
      HardLevelFriendsPicture size=240,130
        + ImageView
        + HardLevelFriendsPicture image=. pictureOfNormalLevel=hud-panel pictureOfHardLevel=hud-panel-hard
      HardLevelPicture size=240,130
        + ImageView
        + HardLevelPicture pictureOfNormalLevel=star-bar pictureOfHardLevel=star-bar-hard changesNumberOutline
        txt-Levelno
          + TextView text=12 fontSize=60 outlineWidth=0.1
      OvenIceCream at=0,0 scale=1.8
        + SpriteView sprite=popsicleObj_1
        + OvenIceCream iceCream1=popsicleObj_1 iceCream2=popsicleObj_2 iceCream3=popsicleObj_3 iceCream4=popsicleObj_4 iceCream5=popsicleObj_5
        + InView enter=SetSprite(4)
    Buttons
      PressedStateWatcher size=200,80
        + ImageView sprite=button-green
        + Button press=StateAnimator.SetTrigger(press)
        + StateAnimator animations=pressed
        + ButtonTapSpriteChanger mainImage=button-green pressedImage=button-orange
        + PressedStateWatcher
      DiscoveryTabs size=1110,130 scale=0.21
        + HorizontalLayout controlWidth controlHeight expandHeight
        + DiscoveryTabs
        repeat text=New,Everything,Daily
          {text}
            + ImageView sprite=tab
            name stretch margin=14,10,14,4
              + TextView text={text} fontSize=60 color=#8a2a5c
      VideoButtonHelp size=240,136
        btn-video size=80,84
          + ImageView sprite=btn-video
        dark
          + ImageView color=#000000a0
          + Button click=OnBackgroundPressed
          + VideoButtonHelp videoButton=../btn-video
    Sounds
      use Gallery/Speaker name=SoundOnShow click=OnPlay
        clip inactive
          + SoundSource
          + SoundOnShow clip=beeBuzz repeatDelay=2
      use Gallery/Speaker name=FishSounds click=PlayFishSound
        + FishSounds clip=pop
      use Gallery/Speaker name=CalledSounds click=PlayClip
        + CalledSounds clip=cardTurn
      use Gallery/Speaker name=MixerSound click=PlayMixerSound
        ~ SoundSource clip=giftShake
        + MixerSound
      SodaSounds size=240,100
        + SoundSource
        + SodaSounds shakeSound=giftShake scaleSound=colorBottleRelease
        use Gallery/Speaker click=PlayShakeSound left pos=60,0
        use Gallery/Speaker click=PlayScaleSound right pos=-60,0
      TrampolineSounds size=240,100
        + SoundSource
        + TrampolineSounds downSound=jellyMonMoveSound upSound=cookieManJump
        use Gallery/Speaker click=PlayDownSound left pos=60,0
        use Gallery/Speaker click=PlayUpSound right pos=-60,0
      EggSounds size=240,100
        + SoundSource
        + EggSounds shakingSound=egg_place appearSound=egg_fly
        use Gallery/Speaker click=PlayShakingSound left pos=60,0
        use Gallery/Speaker click=PlayAppearSound right pos=-60,0
      GirlOnPlatform size=120,156
        + ImageView sprite=girl keepAspect
        + SoundSource
        + StateAnimator
        + PreparedTween id=clap kind=PunchScale to=0.1,0.1,0 time=0.6
        + Button click=PraisePower
        + GirlOnPlatform clappingSound=mouth_watering_Crowd_Cheer_Yay powerSound=sweetSound
      use Gallery/Speaker name=ScreenMusic click=OnPlay
        music inactive
          + SoundSource
          + ScreenMusic clip=menuMusic
      use Gallery/Speaker name=SeasonMapMusic click=SeasonMapMusic.OnSeasonChanged(true),SoundSource.Play
        ~ SoundSource clip=menuMusic
        + SeasonMapMusic seasonMusic=HalloweenBgSound
