# The list of the tournament for blasts.
use Interface/LeagueStandings
  + BlastTournamentScreen PlayerList=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error leagueImage=Window/frame/img-league
      leagueText=Window/Top-Panel/Image-Header/Text playersText=Window/txt-players
