# Asks again after a no on the window of the terms.
use UIScreeens/GDPR_PersonalizedConformation component=TermsRefusalWindow
