# Asks before another game's page opens, over a window.
RedirectionWarningScreenDynamic stretch
  + WindowTransition animatesOnClose
  + WindowRules HoldsLevel
  + RedirectToStorePopup bannerImage=ask/Window/banner questionText=ask/Window/txt-words
  use Interface/StoreQuestion name=ask
