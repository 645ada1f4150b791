# Leaves an account that a desktop does not have.
use Interface/LogoutQuestion name=AppleLogout_Message
  + WindowTransition animatesOnClose
  + AppleLogoutMessage
