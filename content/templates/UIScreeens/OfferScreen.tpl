# The offer made to this player.
use Interface/OneSale component=OfferScreen
  ~ OfferScreen titleText=Window/Top-Panel/Image-Header/Text
  Window
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + OfferTimeLabel
