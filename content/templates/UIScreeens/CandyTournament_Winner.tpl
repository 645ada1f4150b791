# The prize for a place in the tournament for collected sweets.
use Interface/PlacePrize
  + CandyTournament_winner badge=Window Giftbox_1=Window/box-wood Giftbox_2=Window/box-silver Giftbox_3=Window/box-gold PowerContainer=Window/rewards btn_claim=Window/btn-claim
      Loading=Window/loading text_powerCount=Window/txt-points text_Content=Window/txt-content
  Window
    badge top size=76,80 pos=-150,-120
      + ImageView takesTouches=false
      txt-badge stretch margin=4,2,4,6
        + TextView fontSize=50 smallestSize=20 color=#ffffff outlineWidth=0.1 outlineColor=#3d1a86
