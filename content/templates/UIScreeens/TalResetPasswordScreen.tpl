# Another password for the account that is logged in.
TalResetPasswordScreen stretch
  + WindowTransition animatesOnClose
  + MailChangePasswordScreen OldPasswordText=Window/MainContent/field-old PasswordText=Window/MainContent/field-password
      ConfirmPasswordText=Window/MainContent/field-again ResetButton=Window/MainContent/btn-change resultText=Window/MainContent/txt-result
      MainContent=Window/MainContent SuccessContent=Window/SuccessContent
  use Interface/Shade
  use Interface/Window height=640 stage=224 id=txt_changePassword click=OnClosePressed
    lock top size=108,112 pos=0,-146
      + ImageView sprite=lock-open keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,368 pos=0,24
      use Interface/TextField name=field-old id=txt_passwordOld secret=true change=OnValueChange width=460 top pos=0,-32
        ~ InputField maxLength=100 next=../field-password
      use Interface/TextField name=field-password id=txt_passwordNew secret=true change=OnValueChange width=460 top pos=0,-108
        ~ InputField maxLength=100 next=../field-again
      use Interface/TextField name=field-again id=txt_passwordAgain secret=true change=OnValueChange width=460 top pos=0,-184
        ~ InputField maxLength=100 next=../field-old confirm=../btn-change
      txt-result top size=460,36 pos=0,-236
        + TextView fontSize=24 minFontSize=16 color=#c2276f
      use Interface/PillButton name=btn-change id=txt_change click=OnResetPressed top pos=0,-310
    use Interface/FormDone name=SuccessContent id=txt_passwordChanged height=368
