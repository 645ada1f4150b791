# The prize for a place in a tournament of the leagues.
use Interface/PlacePrize
  + LeagueWinnerRewards WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold Rewards=Window/rewards claimButton=Window/btn-claim
      Loading=Window/loading scoreText=Window/txt-points contentText=Window/txt-content
