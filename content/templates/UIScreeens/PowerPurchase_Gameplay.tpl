# Sells a power during a level when none is left.
PowerPurchase_Gameplay stretch
  + WindowTransition animatesOnClose
  + LevelPowerPurchase PowerContainer=Window/offers Title=Window/Top-Panel/Image-Header/Text Description=Window/txt-power
  use Interface/Shade
  use Interface/PlainWindow name=Window height=524 click=OnCloseClick
    txt-power top size=480,84 pos=0,-120
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    offers bottom size=500,290 pos=0,180
      + HorizontalLayout align=MiddleCenter spacing=14
      repeat n=1..3
        layer-{n} size=154,286
          back top size=154,186 pos=0,-93
            + ImageView sprite=stage-card takesTouches=false
          img-power top size=104,104 pos=0,-72
            + ImageView keepAspect takesTouches=false
          power_count top size=130,48 pos=0,-150
            + TextView fontSize=42 minFontSize=20 color=#c2276f
          btn-buy bottom size=154,80 pos=0,44
            + ImageView sprite=small-button-green
            + Button click=OnBuyButtonClick
            coin left size=42,42 pos=40,3
              + ImageView sprite=coin takesTouches=false
            coin_count stretch margin=62,0,14,8
              + TextView fontSize=42 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
          img-offer top size=156,38 pos=0,-4
            + ImageView sprite=ribbon-tag-red takesTouches=false
            txt_offer stretch margin=16,0,16,4
              + TextView fontSize=24 minFontSize=15 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549
  # Where the shop has it: whoever has too few coins goes there and back.
  use Interface/Purse topleft pos=130,-52
    + CoinLabel coinsText=value
