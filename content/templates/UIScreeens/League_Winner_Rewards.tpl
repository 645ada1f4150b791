# The prize for a place in a tournament of the leagues.
use Interface/PlacePrize
  + League_WinnerRewards Giftbox_1=Window/box-wood Giftbox_2=Window/box-silver Giftbox_3=Window/box-gold PowerContainer=Window/rewards btn_claim=Window/btn-claim
      Loading=Window/loading text_powerCount=Window/txt-points text_Content=Window/txt-content
