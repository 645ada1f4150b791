# The five levels are won in one go or not at all: it shows how far the player has come.
use UIScreeens/QuitConfirm-Level
  Window
    MainContent
      girl center size=110,160 pos=-50,40
      heart center size=80,73 pos=70,40
    levels active
    txt-content
      ~ LocaleLabel textId=txt_quitFiveDesc
