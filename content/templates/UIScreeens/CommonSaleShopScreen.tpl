# The sale for everybody.
use Interface/OneSale component=CommonSale id=txt_saleTitle
  Window
    use Interface/Countdown name=time-left top pos=0,-312
      txt-time
        + CommonSaleTimeLabel
