# A letter to the makers about a purchase.
IAPSupportScreen stretch
  + WindowTransition animatesOnClose
  + WindowRules PausesLevel
  + PurchaseSupportScreen EmailText=Window/field-email MessageText=Window/field-message SendButton=Window/btn-send view=.
  + ProductView picture=Window/picture goodsText=Window/txt-goods
  use Interface/Shade
  use Interface/Window height=800 stage=300 id=txt_support click=OnClosePressed
    picture top size=230,150 pos=0,-142
      + ImageView ignoreMargin takesTouches=false
    txt-goods top size=490,64 pos=0,-254
      + TextView fontSize=28 minFontSize=18 wrap color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    use Interface/TextField name=field-email id=txt_yourEmail takes=Address change=OnValueChange bottom pos=0,440
      ~ InputField maxLength=100 next=../field-message
    use Interface/TextField name=field-message id=txt_yourMessage change=OnValueChange height=220 bottom pos=0,284
      ~ InputField maxLength=1000 multiline next=../field-email
      text
        ~ TextView wrap fontSize=26 minFontSize=14 anchor=Top
      hint
        ~ TextView anchor=Top
    use Interface/PillButton name=btn-send id=txt_send click=OnSendPressed bottom pos=0,92
