# The shop for coins while the personal offer is sold. No pack is the best value then.
ShopScreen_4 stretch
  + WindowTransition animatesOnClose
  + SaleOverShop
  + OfferShopScreen shelf=Window/shelf removeAdsContent=Remove-ads titleText=Window/Top-Panel/Image-Header/Text
      singleView=Window/Content-Single bundleView=Window/Content-Bundle coinsView=Window/Content-Coin
  use Interface/Shade
  use Interface/Window height=940 stage=274 click=OnCloseButtonPressed
    Content-Single top size=500,206 pos=0,-164
      + ProductView picture=picture goodsText=txt-goods discountMark=discount buyButton=btn-buy priceText=btn-buy/label
      picture left size=220,176 pos=118,6
        + ImageView ignoreMargin takesTouches=false
      use Interface/SaleSeal name=discount size=76 left pos=210,58
      txt-goods right size=236,92 pos=-122,44
        + TextView fontSize=30 minFontSize=16 wrap color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      use Interface/PillButton name=btn-buy click=OnPurchaseButtonPressed width=230 height=78 font=44 right pos=-122,-46
        + StoreSku
    Content-Bundle top size=326,174 pos=-100,-160
      + ProductView picture=picture goodsText=txt-goods discountMark=discount buyButton=btn-buy priceText=btn-buy/label
      picture topleft size=128,106 pos=62,-54
        + ImageView ignoreMargin takesTouches=false
      use Interface/SaleSeal name=discount size=54 topleft pos=116,-24
      txt-goods topright size=176,104 pos=-86,-56
        + TextView fontSize=23 minFontSize=18 wrap color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      use Interface/PillButton name=btn-buy click=OnPurchaseButtonPressed width=186 height=56 font=33 bottom pos=0,28
        + StoreSku
    use Interface/ShopOffer name=Content-Coin x=162 width=188
    use Interface/Countdown name=time-left top pos=0,-272
      txt-time
        + OfferTimeLabel
    use Interface/CoinShelf name=shelf bottom pos=0,338
  use Interface/Purse topleft pos=130,-52
    + CoinLabel coinsText=value
  # In a wide window the stage is high.
  use Interface/Placed name=girl sp=0,0 l=-268,150 sl=200,236
    + ImageView sprite=girl-joy keepAspect takesTouches=false
    + PreparedTween id=0 kind=Scale to=0,0,1 isFrom time=0.35 ease=OutBack
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.28 ease=InBack
  use Interface/Placed name=Remove-ads ap=0.5,1 p=62,-45 l=-268,-290 sp=190,56 sl=220,72
    + PreparedTween id=0 kind=Scale to=0,0,1 isFrom time=0.35 ease=OutBack
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.28 ease=InBack
    use Interface/Pill name=btn-buy click=OnPurchaseButtonPressed stretch
      + StoreSku
      + HorizontalLayout align=MiddleCenter controlWidth spacing=6 padding=14,0,14,6
      picture size=44,44
        + LayoutItem preferredWidth=44
        + ImageView sprite=no-ads keepAspect takesTouches=false
      label stretch margin=0,2,0,8
        + TextView text=$4.99 fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
