# A wide button. tone: green goes on, blue is by the way, orange is once more, grey is off. id: its text in content/strings.
with tone=green id= text= click= width=340 height=92 font=44 sprite=button
PillButton size={width},{height}
  + ImageView sprite={sprite}-{tone}
  + Button click={click}
  label stretch margin=28,6,28,16
    + TextView text="{text}" fontSize={font} smallestSize=18 color=#ffffff outlineWidth=0.14 outlineColor={tone.deep}
        shadowColor={tone.deep}
    + LocaleText_uGUI txtID={id}
