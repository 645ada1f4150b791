# Tells the player something. Title and text are filled in by who opens it.
CommonPopup stretch
  + WindowTransition doAnimateOnDespawn
  + CommonPopup txtTitle=Window/ribbon/txt-title txtContent=Window/txt-content btnPositive=Window/btn-ok btnClose=Window/btn-close
  use Interface/Shade
  use Interface/Window height=470
    txt-content stretch margin=56,110,56,160
      + TextView fontSize=36 smallestSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnPositionPressed bottom pos=0,92
