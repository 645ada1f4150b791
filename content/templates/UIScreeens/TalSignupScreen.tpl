# Makes an account by e-mail.
TalSignupScreen stretch
  + WindowTransition animatesOnClose
  + MailSignUpScreen EmailText=Window/MainContent/field-email PasswordText=Window/MainContent/field-password
      ConfirmPasswordText=Window/MainContent/field-again SignUpButton=Window/MainContent/btn-signup resultText=Window/MainContent/txt-result
      MainContent=Window/MainContent SuccessContent=Window/SuccessContent
  use Interface/Shade
  use Interface/Window height=640 stage=224 id=txt_signUp click=OnClosePressed
    letter top size=144,112 pos=0,-146
      + ImageView sprite=letter keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,368 pos=0,24
      use Interface/TextField name=field-email id=txt_yourEmail takes=Address change=OnValueChange width=460 top pos=0,-32
        ~ InputField maxLength=100 next=../field-password
      use Interface/TextField name=field-password id=txt_password secret=true change=OnValueChange width=460 top pos=0,-108
        ~ InputField maxLength=100 next=../field-again
      use Interface/TextField name=field-again id=txt_passwordAgain secret=true change=OnValueChange width=460 top pos=0,-184
        ~ InputField maxLength=100 next=../field-email confirm=../btn-signup
      txt-result top size=460,36 pos=0,-236
        + TextView fontSize=24 minFontSize=16 color=#c2276f
      use Interface/PillButton name=btn-signup id=txt_signUp click=OnSignUpPressed top pos=0,-310
    use Interface/FormDone name=SuccessContent id=txt_signUpDone height=368
