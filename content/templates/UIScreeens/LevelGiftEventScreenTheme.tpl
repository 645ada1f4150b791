# What the gift box of a theme holds.
LevelGiftEventScreenTheme stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventScreenTheme Rewards=Window/rewards levelText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=690 stage=290 id=txt_giftTitle click=OnOkPressed
    gift top size=200,200 pos=0,-164
      + ImageView sprite=gift keepAspect takesTouches=false
    txt-content bottom size=470,70 pos=0,320
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/RewardRow name=rewards bottom pos=0,222
    use Interface/PillButton name=btn-ok id=ok click=OnOkPressed bottom pos=0,92
