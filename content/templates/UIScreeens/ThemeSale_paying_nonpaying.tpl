# The season's sale, opened by the player.
use Interface/TwoSales component=ThemeSaleForAll
