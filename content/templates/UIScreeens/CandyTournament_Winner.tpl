# The prize for a place in the tournament for collected sweets.
use Interface/PlacePrize
  + GhostTournamentPrize badge=Window WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold Rewards=Window/rewards claimButton=Window/btn-claim
      Loading=Window/loading scoreText=Window/txt-points contentText=Window/txt-content
  Window
    badge top size=76,80 pos=-150,-120
      + ImageView takesTouches=false
      txt-badge stretch margin=4,2,4,6
        + TextView fontSize=50 minFontSize=20 color=#ffffff outlineWidth=0.1 outlineColor=#3d1a86
