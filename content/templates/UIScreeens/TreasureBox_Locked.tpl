# What the treasure at the end of a land holds, as long as it is locked. Its component chooses the things and lays them into the two rows.
TreasureBox_Locked stretch
  + WindowTransition animatesOnClose
  + LockedTreasureWindow
  use Interface/Shade
  use Interface/Window name=MainContent height=780 stage=290 id=txt_treasureTitle
    chest top size=210,190 pos=0,-166
      + ImageView sprite=chest keepAspect takesTouches=false
    txt-content bottom size=470,70 pos=0,424
      + TextView fontSize=28 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_treasureText
    Content bottom size=500,206 pos=0,262
      Objectives-Content stretch
        + VerticalLayout align=MiddleCenter spacing=6
        panel-1 size=500,100
          + HorizontalLayout align=MiddleCenter spacing=18
        panel-2 size=500,100 inactive
          + HorizontalLayout align=MiddleCenter spacing=18
        repeat id=1,2,4,6,7,8,9,10,11
          use Interface/TreasurePart name=MegaBonus-{id} picture=power-{id} inactive
        use Interface/TreasurePart name=MegaBonus-21 picture=coins inactive
        MegaBonus-20 inactive size=130,100
          icon center size=84,80 pos=0,10
            + ImageView sprite=heart-infinite keepAspect takesTouches=false
          power_bg stretch
            ribbon stretch
              txt-value bottom size=130,30 pos=0,10
                + TextView fontSize=26 minFontSize=14 color=#c2276f
                + LocaleCountText TextId=txt_hours
      Objectives-Content-Theme inactive stretch
        gifts center size=120,120
          + ImageView sprite=gift keepAspect takesTouches=false
    use Interface/PillButton name=btn-ok id=ok click=OnPositivePressed bottom pos=0,88
