namespace Pelloria.Game;

/// <summary>
/// What it costs to play on after a loss. After each rescue in a level the next one costs more, up to a highest price:
/// 12, 15, 18 coins and so on to 30.
/// </summary>
internal static class RescuePrice
{
    internal const int FirstPrice = 12,
        Step = 3,
        HighestPrice = 30;

    internal static int Now
    {
        get
        {
            var rescues = LevelController.Instance == null ? 0 : LevelController.Instance.RescueCount;
            return Math.Min(FirstPrice + Step * rescues, HighestPrice);
        }
    }
}
