# A way from the settings to another window.
with id= click=
use Interface/PillButton id={id} click={click} tone=blue width=222 height=60 font=28
