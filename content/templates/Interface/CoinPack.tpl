# A pack of coins and its price, for the shelf of the shop. The shop fills it, and gives it its name.
with width=156 height=200 back=shelf picture=86 px=0 py=46 tx=0 ty=-19 tw=136 font=38 color=#c2276f bx=0 by=34 bw=136 bh=50 bfont=28
CoinPack size={width},{height}
  + ImageView sprite={back} takesTouches=false
  picture center size={picture},{picture} pos={px},{py}
    + ImageView sprite=coins ignoreMargin takesTouches=false
  Text center size={tw},{font*1.2} pos={tx},{ty}
    + TextView text=80 fontSize={font} minFontSize=20 color={color}
  use Interface/Pill name=btn-buy click=OnPurchaseButtonPressed bottom size={bw},{bh} pos={bx},{by}
    + StoreSku
    label stretch margin=12,1,12,{bh*0.1}
      + TextView text=$1.99 fontSize={bfont} minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
