# Has a new password sent.
TalForgotPasswordScreen stretch
  + WindowTransition animatesOnClose
  + MailForgotPasswordScreen EmailText=Window/MainContent/field-email SendButton=Window/MainContent/btn-send
      resultText=Window/MainContent/txt-result MainContent=Window/MainContent SuccessContent=Window/SuccessContent
  use Interface/Shade
  use Interface/Window height=620 stage=236 id=txt_forgotTitle click=OnClosePressed
    lock top size=112,116 pos=0,-152
      + ImageView sprite=lock keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,334 pos=0,24
      txt-desc top size=460,76 pos=0,-40
        + TextView fontSize=28 minFontSize=18 wrap color=#8a2a5c
        + LocaleLabel textId=txt_forgotDesc
      use Interface/TextField name=field-email id=txt_yourEmail takes=Address change=OnValueChange width=460 top pos=0,-126
        ~ InputField maxLength=100 confirm=../btn-send
      txt-result top size=460,36 pos=0,-184
        + TextView fontSize=24 minFontSize=16 color=#c2276f
      use Interface/PillButton name=btn-send id=txt_send click=OnSendButtonPressed top pos=0,-268
    use Interface/FormDone name=SuccessContent id=txt_passwordSent height=334
