# The list of the tournament for blasts.
use Interface/LeagueStandings
  + TournamentScreen Standings=Window/standings loadingBar=Window/loading ConnectionError=Window/txt-error img_League=Window/frame/img-league
      txt_League=Window/Top-Panel/Image-Header/Text txt_players=Window/txt-players
