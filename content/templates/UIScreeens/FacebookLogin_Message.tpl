# Where friends will write to the player: first they log in.
use Interface/ConnectOffer name=FacebookLogin_Message
  + WindowTransition animatesOnClose
  + FacebookLoginOffer
  + WindowRules BackKey=NothingInSidePanel
