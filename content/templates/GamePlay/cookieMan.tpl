# A cookie man on his way to his goal.
cookieMan layer=9
  CookieKid
    + sp2dSprite sprite=cookieMan
    + StateAnimator animations=cookieMan
