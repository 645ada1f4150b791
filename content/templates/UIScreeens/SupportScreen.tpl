# A letter to the makers.
SupportScreen stretch
  + WindowTransition animatesOnClose
  + WindowRules PausesLevel
  + SupportScreen EmailText=Window/field-email MessageText=Window/field-message SendButton=Window/btn-send dropDown=Window/kind
      dropDownText=Window/kind/caption EmailFailed=Window/email-failed DropDownFailed=Window/kind-failed ContentFailed=Window/message-failed
  use Interface/Shade
  use Interface/PlainWindow name=Window height=690 id=txt_support click=OnClosePressed
    use Interface/TextField name=field-email id=txt_yourEmail takes=Address change=OnValueChange width=496 top pos=0,-130
      ~ InputField maxLength=100 next=../field-message
    use Interface/TextField name=field-message id=txt_yourMessage change=OnValueChange width=496 height=250 top pos=0,-389
      ~ InputField maxLength=1000 multiline next=../field-email
      text
        ~ TextView wrap fontSize=26 minFontSize=14 anchor=Top
      hint
        ~ TextView anchor=Top
    use Interface/DropDown name=kind change=OnDropDownChanged width=496 top pos=0,-214 list=264
    use Interface/FieldMark name=email-failed top pos=218,-130
    use Interface/FieldMark name=kind-failed top pos=176,-214
    use Interface/FieldMark name=message-failed top pos=218,-294
    use Interface/PillButton name=btn-send id=txt_send click=OnSendPressed bottom pos=0,92
