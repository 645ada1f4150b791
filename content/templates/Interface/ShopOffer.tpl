# A product of the offer on the shop's stage, beside another one.
with x=0 width=250
ShopOffer top size={width},174 pos={x},-160
  + ProductView picture=picture goodsText=txt-goods discountMark=discount buyButton=btn-buy priceText=btn-buy/label
  picture top size=150,72 pos=0,-36
    + ImageView ignoreMargin takesTouches=false
  use Interface/SaleSeal name=discount size=54 top pos=66,-28
  txt-goods top size={width},46 pos=0,-95
    + TextView fontSize=23 minFontSize=16 wrap color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
  use Interface/PillButton name=btn-buy click=OnPurchaseButtonPressed width=186 height=56 font=33 bottom pos=0,28
    + StoreSku
