# For players without a life: a clip brings one.
use UIScreeens/Life-Refill
  Window
    txt-content bottom pos=0,262
    btn-reload bottom pos=0,172
    btn-video active
