# The designers' box: components that hang nowhere yet, at work. Each is here as it would hang in a template.
Components
  + Canvas match=0.7
  + ComponentsShow samples=samples list=view/content
  + LocaleManager_Wistarel
  ground
    + Backdrop picture=bg-games
  view stretch margin=10,10,10,0
    + ClipArea
    + ScrollView content=content
    content topwide pivot=0.5,1 size=0,100
      + VerticalLayout spacing=26 padding=0,14,0,30 controlWidth expandWidth controlHeight
      + ContentFit height
      hint size=100,32
        + TextView text="Tap a picture to let it begin again" fontSize=28 smallestSize=18 color=#ffffff
  samples inactive
    "Places, upright and wide"
      use Gallery/LittleWindow name=UIPopup_Position
        star size=48,48
          + ImageView sprite=star
          + UIPopup_Position doUpdatePosition portraitPostion=0,46 landscapePosition=86,0
      use Gallery/LittleWindow name=UIPopup_Position_Transform
        star at=0,0 scale=60
          + SpriteView sprite=star
          + UIPopup_Position_Transform doUpdatePosition portraitPostion=0,-46 landscapePosition=-86,0
      use Gallery/LittleWindow name=UIPopup_Rotation
        arrow size=60,60
          + ImageView sprite=map-arrow keepAspect
          + UIPopup_Rotation doUpdateRotation landscapeRotation=0,0,90
      use Gallery/LittleWindow name=UIPivotHandler
        star size=48,48
          + ImageView sprite=star
          + UIPivotHandler portraitPivot=TopCenter landscapePivot=BottomRight
      use Gallery/LittleWindow name=CustomAnchorSetterHelp
        star size=48,48
          + ImageView sprite=star
          + CustomAnchorSetterHelp doUpdatePosition anchor_min_P=0.5,0 anchor_max_P=0.5,0 position_P=0,34 anchor_min_L=0,0.5 anchor_max_L=0,0.5 position_L=34,0
      use Gallery/LittleWindow name=TournamentBarAnchorSetter
        trophy size=48,48
          + ImageView sprite=trophy keepAspect
          + TournamentBarAnchorSetter doUpdatePosition anchor_min_R=0.5,0.5 anchor_max_R=0.5,0.5 position_R=0,46
    "Sizes, upright and wide"
      use Gallery/LittleWindow name=UIPopup_SizeDelta
        panel center
          + ImageView sprite=row-panel color=#ffffff
          + UIPopup_SizeDelta portraitSize=70,120 landscapeSize=210,60 delay=0
      use Gallery/LittleWindow name=SetOrientationPosition
        star center
          + ImageView sprite=star
          + SetOrientationPosition portraitWidth_Height=60,60 landscapeWidth_Height=120,120
      use Gallery/LittleWindow name=UIPopUp_OffsetSetter
        panel stretch margin=34,26,34,26
          + ImageView sprite=row-panel
          + UIPopUp_OffsetSetter
      use Gallery/LittleWindow name=UIBackground
        land
          + ImageView sprite=event-map-5
          + UIBackground
      use Gallery/LittleWindow name=BannerAdPlaceMaker
        banner bottom pivot=0.5,0
          + ImageView sprite=row-panel
          + BannerAdPlaceMaker rectSize_Portrait_WithoutBanner=90,30 rectSize_Landscape_WithoutBanner=230,30
      use Gallery/LittleWindow name=ManageParticleScale
        sparks at=0,0
          + ParticleView effect="ice cold smoke-blue"
          + ManageParticleScale
      use Gallery/LittleWindow name=CurrLevelParticleManage
        mark at=0,0
          + CurrLevelParticleManage
          sparks
            + ParticleView effect="ice cold smoke-blue"
          ring
            + ParticleView effect="heart glow"
    "Rows and grids, upright and wide"
      use Gallery/LittleSweets name=LayoutGroupHandler
        + HorizontalLayout
        + LayoutGroupHandler spacing_P=-12 spacing_L=24 childAlignMent_P=MiddleCenter childAlignMent_L=MiddleCenter
      use Gallery/LittleSweets name=GridLayoutHandler
        + GridLayout cellSize=40,40 count=2
        + GridLayoutHandler portraitGridAlignment=LowerCenter landscapeGridAlignment=UpperRight portraitConstraints=Columns landscapeConstraints=Rows
      use Gallery/LittleSweets name=UIPopup_Constraints
        + GridLayout cellSize=38,38 align=MiddleCenter limit=Columns
        + UIPopup_Constraints portraitConstraint=1 landscapeConstraint=4 delay=0
    "Turning and waving"
      RotationSample size=110,110
        + ImageView sprite=star
        + RotationSample rotationValue=0,0,2
      shakeHandAnim size=110,150
        + ImageView sprite=hand
        + shakeHandAnim
      SantaThumbAnim at=0,0
        + SpriteView sprite=hand
        + SantaThumbAnim
      s_discoball size=120,120
        + ImageView sprite=wheel keepAspect
        + StateAnimator
        + PreparedTween id=StartDiscoBallAnimation kind=Turn amount=360 wholeTurn time=2
        + s_discoball
    Hands
      HandAnimation at=-0.6,0.45
        + SpriteView sprite=Candy_1
        + InView enter=OnHand
        use Gallery/Hand
          + HandAnimation
      HandAnim at=0,0.3
        + HandAnim
        + InView enter=OnLead
        from at=-0.8,0
          + SpriteView sprite=Candy_1
        to at=0.8,0
          + SpriteView sprite=Candy_2
        use Gallery/Hand scale=0.01136
    "Coming in"
      CanvasGroupAnimation size=120,120
        + ImageView sprite=chest keepAspect
        + GroupAlpha alpha=0
        + CanvasGroupAnimation group=.
      animation_start at=0,0
        + SpriteView sprite=star
        + StateAnimator animations=lamp enabled=false
        + animation_start delayTime=1.5
      CircleFadeEffect size=240,150
        + ImageView color=#4a1c80
        + CircleFadeEffect _Offset=0.3
      CircleFade at=0,0 scale=0.01
        screen scale=100
          girl size=0.3,0.4
            + ImageView sprite=girl keepAspect
          ground size=1.6,1
            + ImageView color=#4a1c80
            + CircleFadeEffect
            + CircleFade
      CircleFade1 size=120,160
        + ImageView sprite=girl keepAspect
        screen
          ground center size=100,60 scale=0
            + ImageView color=#4a1c80
            + CircleFadeEffect
            + CircleFade1
    "Going away"
      MainSceneLoadingBar size=240,140
        + ImageView sprite=event-map-5
        + MainSceneLoadingBar
      s_destroyObject size=110,110
        + ImageView sprite=star
        + s_destroyObject delay=1.5
      EpisodeParticleDespawn at=0,0
        + ParticleView effect="ice cold smoke-blue"
        + EpisodeParticleDespawn doDestroyObject duration=2
      DestroyScoop size=120,120
        + ImageView sprite=icecream keepAspect
        + Button click=destroySelf
        + DestroyScoop
      OnJellyMoveStart size=120,120
        + ImageView sprite=jar-2 keepAspect
        + StateAnimator
        + PreparedTween id=JellyMove kind=PunchScale to=0.3,0.3,0 time=0.6
        body
          jelly size=60,60
            + ImageView sprite=btn-play keepAspect
            + Button click=onstart
            + OnJellyMoveStart
    Effects
      s_cannon size=100,100
        + ImageView sprite=ColorGun_1 keepAspect
        + Button click=ActiveParticle
        + s_cannon cannonParticle=shot
        shot inactive
          + ParticleView effect="star burst"
      episodeParticleHide size=240,140
        + ImageView sprite=stage-card color=#7a4cc4
        + episodeParticleHide particleContainer=hearts popupToCheck=""
        hearts inactive
          + ParticleView effect="heart glow"
      s_ActiveRandomParticle size=240,140
        + ImageView sprite=stage-card color=#7a4cc4
        + s_ActiveRandomParticle particleObject=1,2,3
        repeat n=1..3
          {n} size=10,10 pos={n*76-152},0
            + ParticleView effect="heart glow"
    Texts
      WrapTextMesh at=0,0
        + TextView fontSize=0.3 color=#8a2a5c
        + WrapTextMesh textWrapWidth=1.3
        + InView enter="WrapText(Breaks into lines that are no wider than this)"
      s_wrapText at=0,0
        + TextView text="The text that is there in several lines" fontSize=0.3 color=#8a2a5c
        + s_wrapText textWrapWidth=1.3
        + InView enter=Wrap
      Localetext_Formatted_uGUI size=240,80
        + TextView fontSize=34 color=#8a2a5c
        + Localetext_Formatted_uGUI _txtId=txt_level _key=### _value=12
      LocaleText_uGUI_SpotAd size=240,80
        + TextView fontSize=34 color=#8a2a5c
        + LocaleText_uGUI_SpotAd txtID=txt_moreGames
      s_setsortingorder size=120,120
        + TextView text="In front" fontSize=44 color=#ffffff outlineWidth=0.1 outlineColor=#8a2a5c
        + s_setsortingorder
        star
          + ImageView sprite=star
      TournamentTimer size=240,80
        + TextView fontSize=40 color=#c2276f
        + TournamentTimer
      StarTournamentTimer size=240,80
        + TextView fontSize=40 color=#c2276f
        + StarTournamentTimer
      LeagueUserScore size=240,80
        + TextView fontSize=40 color=#c2276f
        + LeagueUserScore
    Languages
      s_DisableForOtherLanguage size=240,80
        + TextView text="Only in English" fontSize=34 color=#8a2a5c
        + s_DisableForOtherLanguage objectToDisable=.
      LanguageChange_Handler size=240,80
        + TextView text="Only with --developer" fontSize=22 color=#8a2a5c
        cycler
          + ImageView sprite=row-panel
          + LanguageChange_Handler languageName=name
          name stretch margin=12,0,66,6
            + TextView fontSize=34 smallestSize=18 color=#8a2a5c
          btn-next right size=60,64 pos=-34,0
            + ImageView sprite=btn-next
            + Button click=OnNextButtonPressed
    Pictures
      use Gallery/LittleWindow name=CherryMineHint
        picture center
          + ImageView sprite=star
          + CherryMineHint imgToSet=. cherryMineP=star cherryMineL=chest
      Theme_ImageChanges size=110,110
        + ImageView sprite=Candy_1
        + Button click=OnThemeChanged(true)
        + Theme_ImageChanges imageObject=. themeImage=ghost
      BottomDecorate size=220,110
        petal left size=60,60 pos=30,0
          + ImageView sprite=petal
        chest right size=110,110 pos=-55,0
          + ImageView sprite=chest keepAspect
          + BottomDecorate decorateObject=../petal
      ResetHardLevelDesignFB size=240,130
        + ImageView
        + ResetHardLevelDesignFB mainContent=. normalLevelMainContent=hud-panel hardLevelMainContent=hud-panel-hard
      ResetHardLevelGameplayDesign size=240,130
        + ImageView
        + ResetHardLevelGameplayDesign noramalLevel_img=star-bar hardLevel_img=star-bar-hard isPauseTextColorUpdate
        txt-Levelno
          + TextView text=12 fontSize=60 outlineWidth=0.1
      setInnerIceCreamEMOpemCLose at=0,0 scale=1.8
        + SpriteView sprite=popsicleObj_1
        + setInnerIceCreamEMOpemCLose iceCream1=popsicleObj_1 iceCream2=popsicleObj_2 iceCream3=popsicleObj_3 iceCream4=popsicleObj_4 iceCream5=popsicleObj_5
        + InView enter=setSprite(4)
    Buttons
      ButtonTapBehaviour size=200,80
        + ImageView sprite=button-green
        + Button press=StateAnimator.SetTrigger(press)
        + StateAnimator animations=pressed
        + ButtonTapSpriteChanger mainImage=button-green swapImage=button-orange
        + ButtonTapBehaviour
      watchVideoHelp size=240,136
        btn-video size=80,84
          + ImageView sprite=btn-video
        dark
          + ImageView color=#000000a0
          + Button click=OnBackgroundPressed
          + watchVideoHelp btnVideo=../btn-video
    Sounds
      use Gallery/Speaker name=s_playAudio click=OnPlay
        clip inactive
          + SoundSource
          + s_playAudio audioClip=beeBuzz audioDelay=2
      use Gallery/Speaker name=playAudios click=playClip
        + playAudios audioClip=cardTurn
      use Gallery/Speaker name=mixerSound click=playMixerSound
        ~ SoundSource clip=giftShake
        + mixerSound
      soda_sound size=240,100
        + SoundSource
        + soda_sound shake_sound=giftShake scale_sound=colorBottleRelease
        use Gallery/Speaker click=playShakeSound left pos=60,0
        use Gallery/Speaker click=playScaleSound right pos=-60,0
      s_Trempoline size=240,100
        + SoundSource
        + s_Trempoline trempolineDown=jellyMonMoveSound trempolineUp=cookieManJump
        use Gallery/Speaker click=PlayDownSound left pos=60,0
        use Gallery/Speaker click=PlayUpSound right pos=-60,0
      s_eggObject size=240,100
        + SoundSource
        + s_eggObject eggShaking=egg_place appear=egg_fly
        use Gallery/Speaker click=PlayShakingSound left pos=60,0
        use Gallery/Speaker click=PlayAppearSound right pos=-60,0
      s_GamePlayPlatForm size=120,156
        + ImageView sprite=girl keepAspect
        + SoundSource
        + StateAnimator
        + PreparedTween id=clap kind=PunchScale to=0.1,0.1,0 time=0.6
        + Button click=OnClap
        + s_GamePlayPlatForm girlClapping=mouth_watering_Crowd_Cheer_Yay powerSound=sweetSound
      use Gallery/Speaker name=PlaySounds click=OnPlay
        music inactive
          + SoundSource
          + PlaySounds soundClip=menuMusic
      use Gallery/Speaker name=ChangeThemeBGSound click=ChangeThemeBGSound.EpisodeScreenManager_OnThemeChanged(true),SoundSource.Play
        ~ SoundSource clip=menuMusic
        + ChangeThemeBGSound halloweenBgSound=HalloweenBgSound
