# All packs of coins. The largest one has a place of its own.
CoinShelf size=496,616
  + ShopButtonHighlight shelf=.
  repeat n=0..2
    use Interface/CoinPack name=Coin-{n} topleft pos={78+n*170},-100
  repeat n=3..4
    use Interface/CoinPack name=Coin-{n} width=241 height=190 picture=104 px=-54 py=34 tx=56 ty=34 tw=112 font=50 by=40 bw=204 bh=62 bfont=34 topleft pos={120.5+(n-3)*255},-309
  use Interface/CoinPack name=Coin-5 width=496 height=188 back=shelf-gold picture=210 px=-132 py=2 tx=110 ty=38 tw=240 font=68 color=#a03a00 bx=110 by=50 bw=236 bh=76 bfont=44 top pos=0,-512
