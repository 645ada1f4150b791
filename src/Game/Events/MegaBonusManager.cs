using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The bonus for coming back day after day.</summary>
public sealed class MegaBonusManager : Singleton<MegaBonusManager>
{
    /// <summary>Today's card waits for the player.</summary>
    public bool ShowDailyBonus;

    public static event Action<bool>? DailybonusActivated;

    public void TellActivated(bool isActive) => Listeners.Call(DailybonusActivated, isActive);
}
