# The offer made to this player. With coins alone it is lower.
OfferScreen stretch
  + WindowTransition doAnimateOnDespawn
  + OfferScreen txtTitle=Window/Top-Panel/Image-Header/Text view=. frame=Window heightOfCoins=592
  + ProductView picture=Window/picture txtGoods=Window/txt-goods txtCoins=Window/txt-coins goods=Window/goods discount=Window/discount btnBuy=Window/btn-buy
      txtPrice=Window/btn-buy/label
  use Interface/Shade
  use Interface/Window height=790 stage=314 click=OnCloseButtonPressed
    picture top size=290,214 pos=0,-168
      + ImageView fitDrawn takesTouches=false
    use Interface/SaleSeal name=discount top pos=176,-112
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + OfferTimer
    txt-goods bottom size=480,76 pos=0,196
      + TextView fontSize=32 smallestSize=20 wrap color=#8a2a5c
    txt-coins bottom size=480,84 pos=0,200
      + TextView fontSize=60 smallestSize=30 color=#c2276f
    use Interface/GoodsGrid name=goods bottom pos=0,336
    use Interface/PillButton name=btn-buy click=OnBuyButtonPressed bottom pos=0,92
      + StoreSKU
