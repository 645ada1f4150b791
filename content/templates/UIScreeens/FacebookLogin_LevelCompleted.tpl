# Invites the player to log in after a won level.
use Interface/ConnectOffer name=FacebookLogin_LevelCompleted
  + WindowTransition animatesOnClose
  + FacebookLoginOffer IsAfterLevel
