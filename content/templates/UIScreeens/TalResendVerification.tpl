# An address has not been confirmed yet: the letter can be sent again.
TalResendVerification stretch
  + WindowTransition animatesOnClose
  + MailResendVerificationScreen emailText=Window/MainContent/txt-email MainContent=Window/MainContent SuccessContent=Window/SuccessContent
  use Interface/Shade
  use Interface/Window height=620 stage=236 id=txt_confirmTitle click=OnClosePressed
    letter top size=150,116 pos=0,-152
      + ImageView sprite=letter keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,334 pos=0,24
      txt-email top size=460,46 pos=0,-36
        + TextView fontSize=32 minFontSize=14 color=#c2276f richText=false
      txt-desc top size=460,120 pos=0,-130
        + TextView fontSize=29 minFontSize=18 wrap color=#8a2a5c
        + LocaleLabel textId=txt_confirmDesc
      use Interface/PillButton name=btn-send id=txt_sendAgain click=OnResendPressed top pos=0,-268
    use Interface/FormDone name=SuccessContent id=txt_signUpDone height=334
