# The same as "MoreGames", under the name by which the start may open it.
TryOtherGameScreen stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  use Interface/Shade
  use Interface/OtherGamesPanel name=panel
