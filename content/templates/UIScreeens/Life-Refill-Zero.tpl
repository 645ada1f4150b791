# For players without a life, while there is no clip. It has room for one that comes.
use UIScreeens/Life-Refill height=732
