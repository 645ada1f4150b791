# The screen in which levels are played. It stands ready in the main scene; each level puts its board on SafeArea/GamePlayContent/GamePlay.
GamePlay stretch
  + LevelScreen runsLevels Lessons=Lessons
      LevelRoot=SafeArea/GamePlayContent/GamePlay Mask=SafeArea/GamePlayContent/GamePlay/MaskObject
      DarkLayer=SafeArea/GamePlayContent/GamePlay/BlackBG
      TopPanel=SafeArea/Top-Panel StarPanel=SafeArea/Top-Panel/Main-Panel/star-panel
      movesText=SafeArea/Top-Panel/Main-Panel/moves movesCaption=SafeArea/Top-Panel/Main-Panel/Text-Moves
      scoreText=SafeArea/Top-Panel/Main-Panel/score
      ObjectiveRoot=SafeArea/Top-Panel/Main-Panel/Objective-Root/rows targetText=SafeArea/Top-Panel/Main-Panel/target/txt-target
      BossObjectiveContainer=SafeArea/Top-Panel/Main-Panel/boss-colours
      Girl=SafeArea/girl
      LeagueProgressContainer=SafeArea/League-Progress GhostSweetContainer=SafeArea/Candy-Progress
      BossCharacter=SafeArea/Top-Panel/Main-Panel/Character-Panel/boss
      SettingsPanel=SafeArea/Settings-Panel PowerPanelBottom=SafeArea/Powers-Panel/holder/bar
      freeMovesButton=SafeArea/btn-free-moves freePowerButton=SafeArea/btn-free-power PowerComboButton=SafeArea/btn-combo
      PowerComboHelpContainer=SafeArea/combo-help PowerVideoHelp=SafeArea/power-video-help
      ArmedPowerCard=SafeArea/InGamePowerHelp music=music
  + BoardClips
  + BigWormSounds
  + SpiderSounds
  + HardLevelHeader starPanel=SafeArea/Top-Panel/Main-Panel/star-panel
      head=SafeArea/Top-Panel/Main-Panel/back powerBar=SafeArea/Powers-Panel/holder/bar
      movesIcon=SafeArea/Top-Panel/Main-Panel/icon-moves movesCaption=SafeArea/Top-Panel/Main-Panel/Text-Moves
  + SoundSource
  music
    + SoundSource loop
  Background pos=0,0,900 stretch
    + BoardBackground backdrop=bg-map
    bg-map stretch
      + ImageView sortingOrder=-100 takesTouches=false
      + Backdrop picture=bg-map
    # What drifts through the air; the updater chooses one.
    atmosphere-1 inactive center
      + ParticleView effect=air_petals sortingOrder=-99
    atmosphere-3 inactive center
      + ParticleView effect=air_hearts sortingOrder=-99
    gamepay_snowfall inactive center
      + ParticleView effect=air_snow sortingOrder=-99
  SafeArea stretch
    # Bats that pass while the pumpkins are out.
    batanim inactive center size=10,10
      repeat i=1..3
        bat{i} center size={40+i*10},{40+i*10} pos=-900,{170+i*70}
          + ImageView sprite=bat keepAspect takesTouches=false sortingOrder=-98
          + PreparedTween kind=LocalMove to=1800,-60 isRelative time={7+i*1.5} delay={i*1.7} loops=-1 ease=Linear autoPlay
    # Where jelly monsters fly in from.
    topLeft topleft size=2,2
    topRight topright size=2,2
    GamePlayContent center pos=0,46 scale=98
      GamePlay
        + BoardInput
        + LevelAdBanner
        + ClickSwap
        MaskObject
        BlackBG inactive layer=8 scale=40
          + SpriteView sprite=BlackBg sortingOrder=5 color=#ffffff00
          + DarknessFade
        use GamePlay/Board name=Board

    # The confectioner stands where she explains in lessons; the board and the panels are before her.
    use Interface/Placed name=girl inactive ap=0,0 al=1,0 p=86,132 l=-222,150 sp=152,220 sl=152,220
      use Interface/Girl name=figure scale=0.45
        + BannerAwareShift rise=80

    # ---- Head: upright a bar above the board, wide a column beside it ----
    use Interface/Placed name=Top-Panel ap=0.5,1 al=0,0.5 p=0,-100 l=226,0 sp=608,172 sl=300,640
      Main-Panel stretch
        back stretch
          + ImageView sprite=hud-panel takesTouches=false
        use Interface/Placed name=icon-moves ap=0,1 al=0.5,1 p=33,-37 l=-54,-50 sp=34,34 sl=40,40
          + ImageView sprite=moves keepAspect takesTouches=false
        use Interface/Placed name=Text-Moves ap=0,1 al=0.5,1 p=100,-33 l=16,-50 sp=92,36 sl=92,40
          + TextView fontSize=28 minFontSize=14 color=#8a2a5c
          + LocaleLabel textId=txt_moves
        use Interface/Placed name=moves ap=0,1 al=0.5,1 p=80,-92 l=0,-116 sp=150,90 sl=200,110
          + TextView fontSize=76 minFontSize=30 equalDigits color=#ffffff outlineWidth=0.14 outlineColor=#c2276f
        use Interface/Placed name=Objective-Root ap=0.5,0.5 al=0.5,0.5 p=-25,-2 l=0,-136 sp=290,130 sl=260,280
          use Interface/Placed name=rows ap=0.5,0.5 al=0.5,0.5 p=0,0 l=0,0 sp=290,118 sl=180,120
            + HorizontalLayout align=MiddleCenter spacing=4
            + ObjectiveRowsLayout wideStep=1,1.6
            + OrientedWindow setsScale landscapeScale=1.3,1.3,1
            repeat n=1..5
              # Its places count from the middle of its left edge.
              objective-{n} inactive topleft pivot=0,0.5 size=60,112
                + GridLayout cellSize=50,50 spacing=0,-10 align=MiddleCenter limit=Rows count=2
                slot center size=62,108
                  + LayoutItem ignore
                  + ImageView sprite=hud-slot takesTouches=false
                img-objective size=50,50
                  + ImageView ignoreMargin takesTouches=false
                  + StateAnimator animations=goalIcon
                  img-status inactive center size=44,44
                    + ImageView sprite=cheak-mark takesTouches=false
                txt-Count size=50,50
                  + TextView text=0 fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.16 outlineColor=#7b3fa8
        # The goal of a level that asks only for points.
        use Interface/Placed name=target inactive ap=0.5,0.5 al=0.5,0.5 p=-25,-2 l=0,-136 sp=150,112 sl=190,130
          + ImageView sprite=hud-slot takesTouches=false
          star center size=50,50 pos=0,20
            + ImageView sprite=goal-points ignoreMargin takesTouches=false
          txt-target center size=140,40 pos=0,-28
            + TextView fontSize=34 minFontSize=16 color=#c2276f
        use Interface/Placed name=boss-colours inactive ap=0.5,0 al=0.5,0 p=-78,95 l=0,150 sp=230,50 sl=150,100
          + BossColoursLayout
          repeat n=1..7
            objective-{n} inactive topleft size=50,50
              img-objective center size=50,50
                + ImageView keepAspect takesTouches=false
              txt-Count inactive center size=50,40
                + TextView text=0 fontSize=24
        # StarMarks knows the width of this bar.
        use Interface/Placed name=star-panel ap=1,0.5 al=0.5,1 p=-102,36 l=0,-196 sp=177,30 sl=177,30
          star-bar stretch
            Image stretch
              + ImageView sprite=star-bar takesTouches=false
          barfill stretch margin=3
            + ImageView sprite=star-bar-fill fill=Horizontal fillAmount=0 takesTouches=false
          # From the last to the first: a star that is won lies in front of the next, dark one.
          repeat n=3,2,1
            star-panel-{n} center size=36,36
              star-{n}-disable stretch margin=0,-2.4,0,2.4
                + ImageView sprite=star-small-empty takesTouches=false
              star-enable inactive stretch margin=0,-2.4,0,2.4
                + ImageView sprite=star-small takesTouches=false
        use Interface/Placed name=score ap=1,0.5 al=0.5,1 p=-102,-15 l=0,-244 sp=180,50 sl=240,54
          + TextView text=0 fontSize=38 minFontSize=16 color=#ffffff outlineWidth=0.14 outlineColor=#c2276f
        Character-Panel inactive
          use Interface/Placed name=boss inactive ap=0.5,0 al=0.5,0 p=6,88 l=0,240 sp=116,138 sl=130,154
            use Interface/Boss name=figure scale=0.335

    # ---- Events that count this level; each is shown while it runs ----
    use Interface/EventBox name=Candy-Progress icon=ghost tone=green inactive
      + GhostTournamentBox scoreText=img-bg/txt-score rankText=img-bg/img-rank-bg/txt-rank
      + EventBoxPlace Upright=-190,-204 Wide=-10,-72
    use Interface/EventBox name=League-Progress inactive
      + LeagueTournamentBox blastImage=img-bg/img-icon starImage=img-bg/img-star scoreText=img-bg/txt-score rankText=img-bg/img-rank-bg/txt-rank
      + EventBoxPlace
      img-bg
        img-star left size=52,52 pos=14,1 inactive
          + ImageView sprite=star keepAspect takesTouches=false

    # ---- Foot ----
    Level-No-Container inactive stretch
      + LevelNumberBox PortraitContainer=level-name-bg-P LandscapeContainer=level-name-bg-L
      repeat v=P,L
        level-name-bg-{v} bottom size=300,44 pos=0,36
          + BannerAwarePosition portraitPositionWithBanner=0,100 portraitPositionWithoutBanner=0,36 landscapePositionWithoutBanner=0,36
          + BelowBoard
          + HorizontalLayout align=MiddleCenter spacing=10 controlWidth
          caption size=90,44
            + TextView fontSize=34 color=#ffffff outlineWidth=0.16 outlineColor=#7b1850
            + LocaleLabel textId=txt_levelWord
          txt-level-no size=60,44
            + TextView fontSize=34 color=#ffffff outlineWidth=0.16 outlineColor=#7b1850
            + HardLevelTextColour text=. HardLevelColor=#ffdc4a NormalLevelColor=#ffffff
    use Interface/Placed name=Powers-Panel ap=0.5,0 al=1,0.5 p=76,168 l=-76,0 sp=460,118 sl=118,520
      holder center size=1,1
        + PowerPanel buttons=bar
        bar center size=320,118
          + BannerAwarePosition portraitPositionWithBanner=0,22
          + ImageView sprite=power-bar
          + GridLayout cellSize=92,98 spacing=10,10 padding=14,8,14,14 limit=Rows count=1 align=MiddleCenter
          + ContentFit width height
          repeat id=1,2,11,6,4,5
            use Interface/PowerButton name=Power-{id} id={id}
    # ---- For a clip ----
    use Interface/Placed name=btn-free-moves inactive ap=0,1 al=0,0 p=150,-228 l=290,46 sp=74,78 sl=62,66
      + ImageView sprite=power-button
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + Button click=OnFreeMovesButtonPressed
      Bg stretch
        Text stretch margin=4,4,4,10
          + TextView fontSize=34 minFontSize=14 color=#ffffff outlineWidth=0.16 outlineColor=#c2276f
      vid bottomright size=34,36 pos=-6,8
        + ImageView sprite=badge-video takesTouches=false
    use Interface/Placed name=btn-free-power inactive ap=0,1 al=0,0 p=58,-228 l=210,46 sp=74,78 sl=62,66
      + ImageView sprite=power-button
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + Button click=OnFreePowerButtonPressed
      gift center size=48,48 pos=0,3
        + ImageView sprite=gift keepAspect takesTouches=false
      vid bottomright size=34,36 pos=-6,8
        + ImageView sprite=badge-video takesTouches=false
    use Interface/Placed name=btn-combo inactive ap=0,1 al=0,0 p=58,-228 l=210,46 sp=74,78 sl=62,66
      + ImageView sprite=power-button
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + Button click=OnPowerComboButtonClicked
      powers stretch
        repeat id=1,4,5
          p-{id} inactive center size=48,48 pos=0,5
            + ImageView sprite=power-{id} keepAspect takesTouches=false
      Text bottom size=60,34 pos=-8,14
        + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.16 outlineColor=#c2276f
      vid topright size=34,36 pos=-4,-8
        + ImageView sprite=badge-video takesTouches=false
      txtFree top size=84,34 pos=0,-8
        + TextView fontSize=26 minFontSize=14 color=#ffffff outlineWidth=0.16 outlineColor=#1d6b2a
        + LocaleLabel textId=txt_free
      hand_anim inactive center size=112,150 pivot=0.28,0.96 pos=6,4 angle=82
        + ImageView sprite=hand takesTouches=false
        + PreparedTween kind=AnchorMove to=36,14 time=0.45 loops=-1 loopKind=PingPong ease=InOutSine autoPlay
    # Explains that offer, once for each kind of level.
    combo-help inactive stretch
      + SortingGroup sortingOrder=55
      use Interface/Shade
        ~ WindowShade enabled=false
      Content center size=600,330
        + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
        girl left size=152,220 pos=66,-4
          + ImageView sprite=girl takesTouches=false
        box anchors=0,0,1,1 margin=150,0,0,0
          + ImageView sprite=speech-box
          icon top size=56,56 pos=-130,-58
            + ImageView sprite=moves keepAspect takesTouches=false
          moves top size=122,70 pos=-33,-58
            + TextView fontSize=58 minFontSize=20 color=#c2276f align=Left
          use Interface/ComboBanner name=img-banner id=1
          use Interface/ComboBanner name=img-banner-boss id=5
          use Interface/ComboBanner name=img-banner-cube id=4
        tag left size=48,44 pos=138,6 angle=-90
          + ImageView sprite=speech-tail takesTouches=false
        btn-ok bottom size=220,72 pos=75,6
          + ImageView sprite=small-button-green
          + Button click=OnPowerComboHelpButtonPressed
          label stretch margin=20,4,20,14
            + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.14 outlineColor=#1d6b2a
            + LocaleLabel textId=ok
    # Explains the badge that offers a clip for a power.
    power-video-help inactive stretch
      + SortingGroup sortingOrder=55
      use Interface/Shade
        ~ WindowShade enabled=false
      img-bg center size=600,300
        + PreparedTween kind=Scale to=0.5,0.5,1 isFrom time=0.2 ease=OutBack autoPlay
        girl left size=152,220 pos=66,-4
          + ImageView sprite=girl takesTouches=false
        box anchors=0,0,1,1 margin=150,0,0,0
          + ImageView sprite=speech-box
          badge top size=64,66 pos=0,-58
            + ImageView sprite=badge-video keepAspect takesTouches=false
          txt anchors=0,0,1,1 margin=24,96,24,62
            + TextView fontSize=32 minFontSize=18 wrap color=#7a2a8a
            + LocaleLabel textId=help_video_power
        tag left size=48,44 pos=138,6 angle=-90
          + ImageView sprite=speech-tail takesTouches=false
        btn-great bottom size=220,72 pos=75,6
          + ImageView sprite=small-button-green
          + Button click=OnWatchVideoGreatButtonPressed
          label stretch margin=20,4,20,14
            + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.14 outlineColor=#1d6b2a
            + LocaleLabel textId=txt_great
    # Explains the armed power, in place of the panel of moves and goals.
    InGamePowerHelp inactive stretch layer=5
      + PowerCard portraitContainer=upright LandscapeContainer=wide
      upright top size=608,172 pos=0,-100
        + PreparedTween id=TriggerIn kind=AnchorMove to=0,200 isFrom time=0.3 ease=OutBack
        # Aim.CardTime switches the card off.
        + PreparedTween id=TriggerOut kind=AnchorMove to=0,200 time=0.25 ease=InBack
        MainContent stretch
          + ImageView sprite=hud-panel
          PowerContainer left size=120,120 pos=86,4
            repeat id=1,2,3,4,6,11
              Power-{id} inactive stretch
                + ImageView sprite=power-{id} keepAspect takesTouches=false
          PowerName top size=430,52 pos=72,-44
            + TextView fontSize=42 minFontSize=20 color=#c2276f
          PowerDescreption bottom size=430,80 pos=72,62
            + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      wide left size=300,640 pos=226,0
        + PreparedTween id=TriggerIn kind=AnchorMove to=-300,0 isFrom time=0.3 ease=OutBack
        # Aim.CardTime switches the card off.
        + PreparedTween id=TriggerOut kind=AnchorMove to=-300,0 time=0.25 ease=InBack
        MainContent stretch
          + ImageView sprite=hud-panel
          PowerContainer top size=170,170 pos=0,-140
            repeat id=1,2,3,4,6,11
              Power-{id} inactive stretch
                + ImageView sprite=power-{id} keepAspect takesTouches=false
          PowerName center size=256,56 pos=0,40
            + TextView fontSize=42 minFontSize=20 color=#c2276f
          PowerDescreption center size=250,220 pos=0,-106
            + TextView fontSize=32 minFontSize=18 wrap color=#8a2a5c
    Settings-Panel bottomright size=84,84 pos=-56,56 scale=0,0,1
      + LevelSettingsPanel Content=Settings-Content Shade=Shade
      # Below the darkness, unless it is open.
      + SortingGroup sortingOrder=4
      + PreparedTween id=GP-0 kind=Scale to=0,0,1 time=0.2 ease=InBack
      + PreparedTween id=GP-1 kind=Scale to=1,1,1 time=0.3 ease=OutBack
      use Interface/Shade inactive
        + Button click=OnMainButton pressedLook=false
      Settings-Content inactive bottom pivot=0.5,0 size=84,476 pos=0,88
        + BannerAwarePosition portraitPositionWithBanner=0,160 portraitPositionWithoutBanner=0,88 landscapePositionWithoutBanner=0,88 waitsForBanner
        + GroupAlpha
        + PreparedTween id=0 kind=Scale to=1,0,1 isFrom time=0.25 ease=OutBack
        # LevelSettingsPanel.ClosingTime hides it.
        + PreparedTween id=1 kind=Scale to=1,0,1 time=0.2 ease=InBack
        btn-settings bottom size=76,76 pos=0,406
          + ImageView sprite=btn-settings
          + Button click=OnSettingsButtonPressed
        btn-help bottom size=76,76 pos=0,318
          + ImageView sprite=btn-help
          + Button click=OnHelpButtonPressed
        btn-exit bottom size=76,76 pos=0,230
          + ImageView sprite=btn-exit
          + Button click=OnExitButtonPressed
        btn-music bottom size=76,76 pos=0,142
          + ImageView sprite=btn-music-on
          + Button click=OnMusicPressed
        btn-sound bottom size=76,76 pos=0,54
          + ImageView sprite=btn-sound-on
          + Button click=OnSoundPressed
      btn-settings-main center size=84,84
        + BannerAwarePosition portraitPositionWithBanner=0,72
        + ImageView sprite=btn-pause
        + Button click=OnMainButton
