# The special offer: once, for two days.
use Interface/OneSale component=SuperSale id=txt_specialTitle
  ~ SuperSale txt_offertime=Window/txt-offertime heightOfCoins=632
  Window
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + s_specialOfferTimer container=..
    txt-offertime bottom size=480,40 pos=0,262
      + TextView fontSize=28 smallestSize=20 color=#8a2a5c
