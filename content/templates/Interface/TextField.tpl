# A line to type into. takes: All, Digits, Number, LettersAndDigits or Address. With secret it shows dots.
# hint: the text while there is none. Its InputField is changed like this: ~ InputField limit=30 end=OnNameEnd
with hint= id= takes=All secret=false change= width=496 height=64 font=30
TextField size={width},{height}
  + ImageView sprite=input-field
  + InputField allowed={takes} isPassword={secret} label=text hint=hint keepsHint change={change}
  text stretch margin=24,4,24,6
    + TextView fontSize={font} color=#5a3a78 align=Left
  hint stretch margin=24,4,24,6
    + TextView text="{hint}" fontSize={font} minFontSize=14 color=#7f659b align=Left
    + LocaleLabel textId={id}
