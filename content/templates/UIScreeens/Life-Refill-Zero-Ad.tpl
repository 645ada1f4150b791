# For players without a life: a clip brings one.
use UIScreeens/Life-Refill height=732
  Window
    others
      btn-video active
