namespace Pelloria.Game;

/// <summary>
/// Days of the calendar that can have a sale of their own. At present only <see cref="Spring"/> has products and a
/// window. The names are parts of stored keys, products and templates, such as "Spring_SaleScreen".
/// </summary>
public enum SaleDay
{
    None = 0,
    BlackFriday = 1,
    CyberMonday = 2,
    Spring = 3,
    Ultimate = 4,
    SingleDay = 5,
    CountDown = 6,
    Shocktober = 7,
}
