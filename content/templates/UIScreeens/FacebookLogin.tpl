# Invites the player of the main menu to log in.
use Interface/ConnectOffer name=FacebookLogin
  + WindowTransition animatesOnClose
  + FacebookLoginOffer
