# For players without a life, while there is no clip.
use UIScreeens/Life-Refill
