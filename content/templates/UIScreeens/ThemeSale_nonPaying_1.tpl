# The season's sale, which opens by itself.
use Interface/OneSale component=ThemeSalePopup id=txt_saleTitle
