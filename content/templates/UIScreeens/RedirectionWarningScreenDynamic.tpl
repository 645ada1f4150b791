# Asks before another game's page opens, over a window.
RedirectionWarningScreenDynamic stretch
  + WindowTransition doAnimateOnDespawn
  + WindowRules HoldsLevel
  + RedirectToStorePopup bannerImage=ask/Window/banner txtredirect=ask/Window/txt-words
  use Interface/StoreQuestion name=ask
