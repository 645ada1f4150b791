# The prize for a place in the tournament for stars, whichever tournament runs.
use Interface/PlacePrize
  + StarTournamentPrize WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold Rewards=Window/rewards claimButton=Window/btn-claim
      Loading=Window/loading scoreText=Window/txt-points contentText=Window/txt-content
