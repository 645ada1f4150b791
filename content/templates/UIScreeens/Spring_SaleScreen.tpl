# The sale of spring.
use Interface/OneSale component=SingleDaySaleScreen id=txt_springSale
  ~ SingleDaySaleScreen discountBadge=Window/discount sealSound=sale
  + SoundSource
  Window
    decoration top size=500,240 pos=0,-176
      + SaleContainer
      None_Content stretch inactive
      Spring_Content stretch inactive
        bee left size=64,64 pos=64,-40
          + ImageView sprite=map-bee keepAspect takesTouches=false
        butterfly left size=64,64 pos=86,62 angle=12
          + ImageView sprite=map-butterfly-pink keepAspect takesTouches=false
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + SingleDaySaleTimeLabel
