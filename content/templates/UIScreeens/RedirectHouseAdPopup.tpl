# Asks before another game's page opens, over a level.
RedirectHouseAdPopup stretch
  + WindowTransition animatesOnClose
  + WindowRules HoldsLevel
  + RedirectToStorePopup bannerImage=ask/Window/banner questionText=ask/Window/txt-words
  use Interface/StoreQuestion name=ask
