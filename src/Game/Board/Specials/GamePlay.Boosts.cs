using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Places what the player has chosen or won before the level.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> PlaceTrophyPowers()
    {
        yield break;
    }

    public IEnumerator<Wait> PlaceSelectedBoostPowers()
    {
        yield break;
    }

    public int TotalTrophyPowers() => GameProcess.instance!.TrophyPowerDetails
        .Where(power => power.isGetFreePower).Sum(power => Math.Max(power.GetFreePowerCount, 0));
}
