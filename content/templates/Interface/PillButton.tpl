# A wide button; as it is, the main one of a window, 28 above the lower edge: "bottom pos=0,80" on the content.
# tone: green to go on or pay, blue for what is secondary, orange to try again, grey for no or off. id: its text in content/strings.
with tone=green id= text= click= width=350 height=104 font=58
use Interface/Pill tone={tone} click={click} size={width},{height}
  label stretch margin=28,2,28,10
    + TextView text="{text}" fontSize={font} minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor={tone.deep}
        shadowColor={tone.deep}
    + LocaleLabel textId={id}
