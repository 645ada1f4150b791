# Sells two products, coins on the stage and a box below.
with component=ThemeSaleForPayers id=txt_saleTitle
TwoSales stretch
  + WindowTransition animatesOnClose
  + {component} coinsView=Window/coinContainer bundleView=Window/bundleContainer
  use Interface/Shade
  use Interface/Window height=760 stage=336 id={id} click=OnCloseButtonPressed
    coinContainer top size=500,236 pos=0,-200
      + ProductView picture=picture coinsText=txt-coins discountMark=discount fullPriceMark=full-price buyButton=btn-buy priceText=btn-buy/label
      picture left size=210,176 pos=112,6
        + ImageView ignoreMargin takesTouches=false
      use Interface/SaleSeal name=discount size=88 left pos=194,80
      txt-coins right size=236,60 pos=-120,78
        + TextView fontSize=44 minFontSize=22 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      use Interface/FullPrice name=full-price font=34 right pos=-122,30
      use Interface/PillButton name=btn-buy click=OnBuyButtonPressed width=236 height=84 font=46 right pos=-122,-42
        + StoreSku
    bundleContainer bottom size=500,344 pos=0,204
      + ProductView picture=picture goods=goods discountMark=discount fullPriceMark=full-price buyButton=btn-buy priceText=btn-buy/label
      use Interface/GoodsGrid name=goods top pos=0,-100
      picture bottomleft size=170,124 pos=112,66
        + ImageView ignoreMargin takesTouches=false
      use Interface/SaleSeal name=discount size=88 bottomleft pos=218,96
      use Interface/FullPrice name=full-price font=34 color=#8a2a5c outline=#ffffff00 bottomright pos=-122,116
      use Interface/PillButton name=btn-buy click=OnBuyButtonPressed width=236 height=84 font=46 bottomright pos=-122,46
        + StoreSku
