# For players without a life: a clip brings one.
use UIScreeens/Life-Refill height=726
  Window
    btn-video active
