# Sells one product for a while; the window adds what else it has. With coins alone it is lower.
with component=CommonSale id=
OneSale stretch
  + WindowTransition animatesOnClose
  + {component} view=. frame=Window frameHeightForCoins=592
  + ProductView picture=Window/picture goodsText=Window/txt-goods coinsText=Window/txt-coins goods=Window/goods discountMark=Window/discount fullPriceMark=Window/full-price buyButton=Window/btn-buy
      priceText=Window/btn-buy/label
  use Interface/Shade
  use Interface/Window height=790 stage=314 id={id} click=OnCloseButtonPressed
    picture top size=290,214 pos=0,-168
      + ImageView ignoreMargin takesTouches=false
    use Interface/SaleSeal name=discount top pos=176,-112
    use Interface/FullPrice name=full-price top pos=186,-212
    txt-goods bottom size=480,76 pos=0,196
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    txt-coins bottom size=480,84 pos=0,200
      + TextView fontSize=60 minFontSize=30 color=#c2276f
    use Interface/GoodsGrid name=goods bottom pos=0,336
    use Interface/PillButton name=btn-buy click=OnBuyButtonPressed bottom pos=0,92
      + StoreSku
