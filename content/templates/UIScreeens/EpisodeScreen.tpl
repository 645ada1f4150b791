# The map, the home between levels: what lies around the road. The road itself is Map/EpisodeScreen-Content-1.
EpisodeScreen stretch
  + MapMusic
  + MapScreen LifeHeader=SafeArea/Top-Panel/life-button-panel/btn-life/Image-heart coinsImage=SafeArea/Top-Panel/btn-coins/icon
  + MapSession
  + MapConsent
  + MapPlayButton button=SafeArea/btn-play FlyingCrown=SafeArea/btn-play/crown-change
  + LevelOpener
  + MapWindowButtons
  + EpisodePaging
  + EventExit
  + NewLife lifeAddedSound=lifeAddAnimationSound
  + TesterFields panel=SafeArea/testers inputs=SafeArea/testers/level,SafeArea/testers/moves,SafeArea/testers/colours,SafeArea/testers/goal-1,SafeArea/testers/goal-2,SafeArea/testers/goal-3,SafeArea/testers/goal-4
  + MapController EventTickSound=EventCheckMarkLevelAudio
  + ReturnToMap
  + MapSideButtons EventButtons=SafeArea/EventButtonsContainer trophyTournamentButton=SafeArea/btn-trophy
      RoadButtons=SafeArea/btn-play,SafeArea/btn-megaBonus,SafeArea/btn-mapList
      inboxButton=SafeArea/btn-inbox adRemovalButton=SafeArea/btn-removeAds offerButton=SafeArea/offer-container
      roundGamesButton=SafeArea/SpotAd/MoregamesContainerMain seasonExitButton=SafeArea/btn-eventExit
  + MapEntrance
  + EventLevelPainter currentLevelPicture=map-level-green unlockedLevelPicture=map-level-blue hardLevelPicture=map-level-purple lockedLevelPicture=map-level-grey
  + EventMapScroll
  + EventMap
  + SeasonOnMap
  # What the events, sales and services do on the map
  + DailyCardOnMap
  + GhostsOnMap
  + GhostButton button=SafeArea/btn-candyTournament
  + StreakOnMap
  + StreakButton
  + LeaguesOnMap
  + LeagueButtons blastButton=SafeArea/btn-blastTournament starButton=SafeArea/btn-starTournament
  + LeagueFlights
  + BlastFlight
  + StarFlights FlyingStarTemplate=SafeArea/flying-star starPosition=SafeArea/positionObject
  + GiftsOnMap
  + GiftBoxesOnMap
  + SeasonGiftOnMap
  + NextGiftSign sign=SafeArea/gift-status boxImage=SafeArea/gift-status/img-bg/img-gift woodPicture=gift-wood silverPicture=gift-silver goldPicture=gift-gold
  + LevelTournamentOnMap
  + LevelTournamentButton fiveLevelButton=SafeArea/btn-5-levels tenLevelButton=SafeArea/btn-10-levels
  + LevelTournamentMapReturn
  + LevelTournamentMapTreasure
  + LevelTournamentRewind resetSound=levelResetSound
  + LevelTournamentPoints starIcon=SafeArea/flying-star blastIcon=SafeArea/flying-trophy ghostIcon=SafeArea/flying-ghost whooshSound=StarWoosh hitSound=StarHit
  + TreasureOnMap
  + CommonSaleButton button=SafeArea/CommonSale-container
  + PersonalOfferButton container=SafeArea/offer-container
  + RemoveAdsButton button=SafeArea/btn-removeAds
  + OtherGamesOnMap container=SafeArea/SpotAd
  + MapRatingButton button=SafeArea/btn-rate
  + FriendButtons
  + ErasureOnMap
  + FriendsOnMap place=-72,2
  + SoundSource
  SafeArea stretch
    positionObject center size=2,2
    # The tweens EPI-0 let the buttons beside the road slide in; in a wide window those with -L.
    Top-Panel topwide size=0,100 pos=0,-50
      # The map's entrance, upright and wide.
      + PreparedTween id=EPI-1 kind=AnchorMove to=0,110 isFrom time=0.7 ease=OutBack
      + PreparedTween id=EPI-1-L kind=AnchorMove to=0,110 isFrom time=0.7 ease=OutBack
      life-button-panel topleft size=196,56 pos=140,-48
        + LifePanel livesText=btn-life/Image-heart/txt-lives refillTimeText=btn-life/txt-time lifeButton=btn-life addButton=Image-add
        btn-life stretch
          + ImageView sprite=counter
          + Button click=OnLifeButtonPressed
          + InfiniteLifeTimer RemainingTimeText=txt-infinite InfiniteIcon=icon-infinite LivesCount=Image-heart PlusButton=../Image-add FullText=txt-time
          txt-time stretch margin=46,4,40,10
            + TextView fontSize=32 minFontSize=16 color=#ffffff
          txt-infinite stretch margin=46,4,14,10 inactive
            + TextView fontSize=32 minFontSize=16 color=#ffffff
          icon-infinite left size=74,72 pos=6,2 inactive
            + ImageView sprite=heart-infinite
          Image-heart left size=74,72 pos=6,2
            + ImageView sprite=heart
            txt-lives center size=60,44 pos=0,3
              + TextView fontSize=36 color=#ffffff outlineWidth=0.1 outlineColor=#8c0f24
        Image-add right size=36,36 pos=-12,6
          + ImageView sprite=badge-plus takesTouches=false
      btn-coins topleft size=196,56 pos=378,-48
        + ImageView sprite=counter
        + Button click=OnCoinsButtonPressed
        + CoinLabel coinsText=txt-coins
        txt-coins stretch margin=46,4,40,10
          + TextView fontSize=32 minFontSize=16 color=#ffffff
        icon left size=62,62 pos=6,2
          + ImageView sprite=coin
        Image-add right size=36,36 pos=-12,6
          + ImageView sprite=badge-plus takesTouches=false
      use Map/QuickPanel name=Settings-Panel topright pos=-56,-50
    # ---- Left ----
    use Map/SideButton name=btn-megaBonus topleft pos=56,-150 sprite=btn-calendar click=OnMegaBonusButtonPressed
      mark topright size=36,36 pos=-6,-8
        + ImageView sprite=badge-new keepAspect takesTouches=false
        + MegaBonusMark
    use Map/SideButton name=btn-removeAds topleft pos=56,-246 sprite=no-ads click=OnRemoveAdsButtonPressed
    offer-container topleft size=84,88 pos=56,-342 inactive
      repeat id=EPI-0,EPI-0-L
        + PreparedTween id={id} kind=AnchorMove to=-200,0 isRelative isFrom time=0.5 ease=OutBack
      btn-offer stretch
        + ImageView sprite=btn-shop
        + Button click=OnOfferButtonPressed
        txt-sale bottom size=104,46 pos=0,-16
          + TextView fontSize=20 minFontSize=12 lineSpacing=0.85 wrap anchor=Top color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
    use Map/SideButton name=CommonSale-container topleft pos=56,-464 sprite=btn-shop click=OnCommonSaleButtonPressed inactive
      + OrientedLevelPart setsPosition PortraitAnchorMin=0,1 PortraitAnchorMax=0,1 LandscapeAnchorMin=0,1 LandscapeAnchorMax=0,1 PortraitPosition=56,-464 LandscapePosition=156,-290
      txt-time bottom size=100,30 pos=0,-8
        + TextView fontSize=22 minFontSize=12 color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
        + CommonSaleTimeLabel
    # Sales that are switched off; the developer panel shows them.
    sale-container topleft size=84,88 pos=156,-438 inactive
      + OneTimeOfferButton
      use Map/SideButton name=btn-sale center sprite=btn-shop click=OnSaleButtonPressed
        txt-time bottom size=100,30 pos=0,-8
          + TextView fontSize=22 minFontSize=12 color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
          + OneTimeOfferTimeLabel container=../..
    ThemeSale-container topleft size=84,88 pos=156,-342 inactive
      + ThemeSaleButton
      use Map/SideButton name=btn-themeSale center sprite=btn-shop click=OnThemeSaleButtonPressed
        txt-sale bottom size=100,30 pos=0,-8
          + TextView fontSize=22 minFontSize=12 color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
          + ThemeOfferText discountText=.
    use Interface/Placed name=SpotAd ap=0,0 al=0,0 p=56,60 l=56,186 sp=78,82 sl=78,82 inactive
      repeat id=EPI-0,EPI-0-L
        + PreparedTween id={id} kind=AnchorMove to=-200,0 isRelative isFrom time=0.5 ease=OutBack
      games center size=78,78
        + MenuGameBanner Icon=.
        + ImageView sprite=btn-world keepAspect
        + Button click=OnOtherGamesPressed
        + BannerAwarePosition portraitPositionWithBanner=0,74
      use Map/GamesButton name=MoregamesContainerMain center pos=0,104
        + BannerAwarePosition portraitPositionWithBanner=0,178 portraitPositionWithoutBanner=0,104 landscapePositionWithoutBanner=0,104
    # ---- Right ----
    # Where the next gift waits.
    use Interface/Placed name=gift-status inactive ap=0,1 al=0,1 p=56,-590 l=156,-172 sp=108,118 sl=108,118
      repeat id=EPI-0,EPI-0-L
        + PreparedTween id={id} kind=AnchorMove to=-200,0 isRelative isFrom time=0.5 ease=OutBack
      img-bg stretch
        + ImageView color=#00000000
        + Button click=OnNextGiftPressed
        ring top size=72,76 pos=0,-36
          + ImageView sprite=round-purple takesTouches=false
        img-gift top size=48,46 pos=0,-33
          + ImageView sprite=gift-wood keepAspect takesTouches=false
        txt-unlockAt bottom size=108,44 pos=0,20
          + TextView fontSize=20 minFontSize=14 lineSpacing=0.85 wrap anchor=Top color=#ffffff outlineWidth=0.12 outlineColor=#3d1247
          + LocaleLabel
    use Map/SideButton name=btn-mapList topright side=1 pos=-56,-150 sprite=btn-map click=OnMapListButtonPressed
    use Map/LeagueButton name=btn-blastTournament topright pos=-56,-250 sprite=trophy tone=orange kind=Blast click=OnBlastTournamentPressed
    use Map/LeagueButton name=btn-starTournament topright pos=-56,-250 sprite=star tone=blue kind=Star click=OnStarTournamentPressed
    use Map/EventButton name=btn-candyTournament topright pos=-56,-586 sprite=ghost tone=purple click=OnGhostTournamentPressed badge=badge_ghost
      img-timer-bg
        txt-EndsIn
          + GhostTournamentTimer
    use Map/EventButton name=btn-trophy topright pos=-56,-362 sprite=crown tone=pink click=OnTrophyTournamentPressed badge=badge_trophy
      img-timer-bg
        txt-EndsIn
          + TrophyTimer
    use Map/EventButton name=btn-5-levels topright pos=-56,-474 sprite=chest tone=green click=OnLevelTournamentPressed badge=badge_level_5
      img-timer-bg
        txt-EndsIn
          + LevelTournamentTimer
          + RepeatTournamentTimer enabled=false
    use Map/EventButton name=btn-10-levels topright pos=-56,-474 sprite=chest tone=green click=OnLevelTournamentPressed badge=badge_level_10
      img-timer-bg
        txt-EndsIn
          + LevelTournamentTimer
          + RepeatTournamentTimer enabled=false
    use Interface/Placed name=btn-inbox ap=1,0 al=0,0 p=-56,64 l=56,64 sp=78,82 sl=78,82
      + BannerAwarePosition portraitPositionWithBanner=-56,136 portraitPositionWithoutBanner=-56,64 landscapePositionWithoutBanner=56,64
      # In a wide window it stands at the left edge.
      + PreparedTween id=EPI-0 kind=AnchorMove to=200,0 isRelative isFrom time=0.5 ease=OutBack
      + PreparedTween id=EPI-0-L kind=AnchorMove to=-200,0 isRelative isFrom time=0.5 ease=OutBack
      + ImageView sprite=btn-friends
      + Button click=OnInboxButtonPressed
      use Interface/LoginGift name=coins top pos=-4,4
    use Map/SideButton name=btn-rate bottomright side=1 pos=-56,160 sprite=btn-check click=OnRateUsButtonPressed inactive
      + BannerAwarePosition portraitPositionWithBanner=-56,232 portraitPositionWithoutBanner=-56,160 landscapePositionWithoutBanner=-56,160
    use Map/SideButton name=btn-eventExit bottomleft pos=56,64 sprite=btn-map click=OnEventExitButtonPressed inactive
      + OrientedLevelPart setsPosition PortraitPosition=56,64 LandscapePosition=156,64
      # The first time that a player comes from a won level of a season.
      arrow-img top size=50,50 pos=0,34 inactive
        + ImageView sprite=map-arrow keepAspect takesTouches=false
        + PreparedTween kind=AnchorMove to=0,14 isRelative time=0.4 loops=-1 loopKind=PingPong autoPlay
    EventButtonsContainer stretch inactive
      use Interface/Countdown name=time-left topleft pos=118,-122
        txt-time
          + LevelTournamentTimer
      levels-left topleft size=190,42 pos=118,-172
        + ImageView sprite=counter takesTouches=false
        + LevelsLeftText levelText=txt-levelsLeft
        txt-levelsLeft stretch margin=14,2,14,5
          + TextView fontSize=26 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
          + LocaleLabel
      use Map/SideButton name=btn-leave bottomleft pos=56,64 sprite=btn-map click=OnEventExitButtonPressed
      use Map/EventButton name=btn-tournament topright pos=-56,-250 sprite=trophy tone=orange
    use Interface/Placed name=btn-play ap=0.5,0 al=1,0 p=0,76 l=-150,70 sp=250,100 sl=250,100
      + BannerAwarePosition portraitPositionWithBanner=0,148 portraitPositionWithoutBanner=0,76 landscapePositionWithoutBanner=-150,70
      repeat id=EPI-0,EPI-0-L
        + PreparedTween id={id} kind=AnchorMove to=0,-200 isRelative isFrom time=0.5 ease=OutBack
      + ImageView sprite=button-green
      + Button click=OnPlayButtonPressed press=OnPressed release=OnRelease pressedDepth=5
      + ButtonTapSpriteChanger MainImage=button-green PressedImage=button-green-pressed
      txt-level stretch margin=22,2,22,10
        + TextView fontSize=54 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
        + LocaleLabel
      More-Container stretch margin=22,2,22,10 inactive
        + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#47384d
        + LocaleLabel textId=txt_moreLevelsSoon
      Trophy topleft size=70,60 pos=8,2 inactive
        repeat n=1,2
          {n} stretch inactive
            + ImageView sprite=crown-{n} keepAspect
        3 stretch inactive
          + ImageView sprite=crown keepAspect
      crown-change topleft size=70,60 pos=8,2
        + PlayButtonCrown OldCrown=before NewCrown=after
        repeat time=before,after
          {time} stretch
            repeat n=1,2
              {n} stretch inactive
                + ImageView sprite=crown-{n} keepAspect
            3 stretch inactive
              + ImageView sprite=crown keepAspect
    # Copies of them fly to the button of their tournament.
    repeat what=star,trophy,ghost
      flying-{what} center size=72,72 inactive
        + ImageView sprite={what} keepAspect takesTouches=false
    # Newest level, more moves, more colours, more of each goal.
    testers top size=504,40 pos=0,-106 inactive
      + GridLayout cellSize=68,36 spacing=4,4
      repeat what=level,moves,colours,goal-1,goal-2,goal-3,goal-4
        use Interface/TextField name={what} hint={what} takes=Digits font=20
          ~ InputField end=OnInputEdit
          text margin=4,4,4,6
          hint margin=4,4,4,6
  # Before the first level.
  GDPR-Confirmation stretch inactive
    back stretch
      + ImageView
      + Backdrop picture=bg-menu
    use Interface/Placed name=logo ap=0.5,1 al=0,1 p=0,-150 l=160,-80 sp=500,190 sl=270,102
      + ImageView sprite=pelloria-logo takesTouches=false
    use Interface/PlainWindow name=window height=560 id=txt_consentTitle
      btn-close inactive
      text top size=440,150 pos=0,-150
        + TextView fontSize=30 minFontSize=20 color=#8a2a5c wrap
        + LocaleLabel textId=txt_consentAsk
      use Interface/PillButton name=btn-accept id=txt_consentAccept click=OnAcceptAllButtonPressed top pos=0,-290
      use Interface/PillButton name=btn-agree id=txt_consentTerms click=OnConsentAgreeButtonPressed top pos=0,-398 tone=blue width=350 height=76 font=32
      btn-terms bottom size=236,50 pos=-122,50
        + Button click=OnConsentTermsButtonPressed
        + TextView fontSize=24 minFontSize=14 color=#7a3fb0
        + LocaleLabel textId=txt_consentLink
      btn-privacy bottom size=236,50 pos=122,50
        + Button click=OnPrivacyPolicyButtonPressed
        + TextView fontSize=24 minFontSize=14 color=#7a3fb0
        + LocaleLabel textId=txt_privacyPolicy
