# The special offer: once, for a while.
use Interface/OneSale component=OneTimeOfferScreen id=txt_specialTitle
  ~ OneTimeOfferScreen offerTimeText=Window/txt-offertime frameHeightForCoins=632
  Window
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + OneTimeOfferTimeLabel container=..
    txt-offertime bottom size=480,40 pos=0,262
      + TextView fontSize=28 minFontSize=20 color=#8a2a5c
