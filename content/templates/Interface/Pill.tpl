# A wide button without anything on it. It sinks while it is pressed.
with tone=green click=
Pill
  + ImageView sprite=button-{tone}
  + Button click={click} press=OnPressed release=OnRelease pressedDepth=5
  + ButtonTapSpriteChanger MainImage=button-{tone} PressedImage=button-{tone}-pressed
