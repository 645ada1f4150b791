# Leaves the friends' network.
use Interface/LogoutQuestion name=FacebookLogout_Message
  + WindowTransition doAnimateOnDespawn
  + FacebookLogout_Message
