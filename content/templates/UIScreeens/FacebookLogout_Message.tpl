# Leaves the friends' network.
use Interface/LogoutQuestion name=FacebookLogout_Message
  + WindowTransition animatesOnClose
  + FacebookLogoutMessage
