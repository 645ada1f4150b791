# Opens in place of a window that has no template yet, so that the way there and back can be seen.
MissingWindow stretch
  + WindowTransition doAnimateOnDespawn
  + MissingWindow title=Window/Top-Panel/Image-Header/Text
  + WindowRules holdsLevel
  use Interface/Shade
  use Interface/PlainWindow name=Window height=360
    txt-content center size=470,180 pos=0,-30
      + TextView text="Still to come" fontSize=34 smallestSize=20 wrap color=#8a2a5c
