# A box opens over the screen, and what it holds flies away. There is no darkness behind it: the counters must be seen.
RewardsCommonPopup stretch
  + RewardBoxWindow rewardIcons=MainContent/powers coinTemplate=MainContent/coin giftAnimation=MainContent/gift boxSound=giftOpen
  + SoundSource
  + WindowRules BackKey=Nothing
  MainContent center size=560,560
    gift inactive center size=220,214
      + PreparedTween kind=Scale to=0.2,0.2,1 isFrom time=0.35 ease=OutBack autoPlay
      rays center size=420,420
        + ImageView sprite=window-rays takesTouches=false
        + PreparedTween kind=Turn amount=-360 wholeTurn time=14 loops=-1 ease=Linear autoPlay
      box stretch
        + ImageView sprite=gift-gold-open keepAspect takesTouches=false
        + PreparedTween kind=PunchTurn to=0,0,8 time=0.7 autoPlay
    powers center size=1,1
      BombPower inactive center size=110,110
        + ImageView sprite=power-1 keepAspect takesTouches=false
      HammerPower inactive center size=110,110
        + ImageView sprite=power-2 keepAspect takesTouches=false
      FillTray inactive center size=110,110
        + ImageView sprite=power-4 keepAspect takesTouches=false
      RocketPower inactive center size=110,110
        + ImageView sprite=power-5 keepAspect takesTouches=false
      RocketBoxPower inactive center size=110,110
        + ImageView sprite=power-6 keepAspect takesTouches=false
      CookieKid inactive center size=110,110
        + ImageView sprite=power-11 keepAspect takesTouches=false
      Rainbow inactive center size=110,110
        + ImageView sprite=power-7 keepAspect takesTouches=false
      BombStripe inactive center size=110,110
        + ImageView sprite=power-10 keepAspect takesTouches=false
      ThreeMove inactive center size=110,110
        + ImageView sprite=power-8 keepAspect takesTouches=false
    coin inactive center size=56,56
      + ImageView sprite=coin keepAspect takesTouches=false
