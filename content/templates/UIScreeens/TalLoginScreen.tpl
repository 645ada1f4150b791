# Logs in to an account by e-mail.
TalLoginScreen stretch
  + WindowTransition animatesOnClose
  + MailLoginScreen EmailText=Window/MainContent/field-email PasswordText=Window/MainContent/field-password
      LoginButton=Window/MainContent/btn-login resultText=Window/MainContent/txt-result
  use Interface/Shade
  use Interface/Window height=690 stage=224 id=txt_account click=OnClosePressed
    key top size=110,110 pos=0,-146
      + ImageView sprite=key keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,418 pos=0,24
      use Interface/TextField name=field-email id=txt_yourEmail takes=Address change=OnEmailValueChange width=460 top pos=0,-32
        ~ InputField maxLength=100 next=../field-password
      use Interface/TextField name=field-password id=txt_password secret=true change=OnEmailValueChange width=460 top pos=0,-108
        ~ InputField maxLength=100 next=../field-email confirm=../btn-login
      txt-result top size=460,36 pos=0,-160
        + TextView fontSize=24 minFontSize=16 color=#c2276f
      use Interface/PillButton name=btn-login id=txt_fb_login click=OnLoginPressed top pos=0,-230 height=96 font=52
      use Interface/PillButton name=btn-signup id=txt_signUp click=OnSignUpPressed tone=blue top pos=0,-326 width=300 height=72 font=34
      use Interface/TextLink name=btn-forgot id=txt_forgot click=OnForgotPasswordPressed top pos=0,-390
