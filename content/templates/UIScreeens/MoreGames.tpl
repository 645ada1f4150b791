# Our other games, opened by their round button and for those who have no life left.
MoreGames stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  use Interface/Shade
  use Interface/OtherGamesPanel name=panel
