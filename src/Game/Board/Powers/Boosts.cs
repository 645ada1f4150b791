using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Places what the player has chosen or won before the level.</summary>
public sealed partial class Boosts : PartOfBoard
{
    /// <summary>Boosts are put off while the board has fewer plain candies.</summary>
    private const int CandiesForBoosts = 5;

    private const int RocketBoost = 9;

    /// <summary>Boosts or trophy powers wait for more plain candies.</summary>
    internal bool shouldCallBoostPowers;

    internal bool isRocketPowerSelectedFromBoost;

    /// <summary>A lesson is over, and what it held back can be placed.</summary>
    internal void callPlaceboostPower() => Board.StartRoutine(CallPlaceSelectedBoostPowers());

    private IEnumerator<Wait> CallPlaceSelectedBoostPowers()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.canInput) yield return Wait.Frame;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        if (Object.ActiveInTree && GameProcess.instance!.powerDetails.Exists(power => power.isUsed || power.isGetFreePower))
            StartRoutine(PlaceSelectedBoostPowers());
    }

    /// <summary>What could not be placed at the start of the level, when the board has enough plain candies now.</summary>
    internal IEnumerator<Wait> PlacePendingPowers()
    {
        var level = GameProcess.instance!;
        if (Board.Crown.shouldCallTrophyPowers) yield return StartRoutine(Board.Crown.PlacePendingCrown());

        if (shouldCallBoostPowers && level.powerDetails.Exists(power => (power.isUsed || power.isGetFreePower) && CanPlace(BoostOf(power.power_id)))
            && Grid.GetNoramalBlockCounts() >= CandiesForBoosts)
        {
            shouldCallBoostPowers = false;
            yield return StartRoutine(PlaceSelectedBoostPowers());
        }
    }

    internal IEnumerator<Wait> PlaceChosenPowers()
    {
        var level = GameProcess.instance!;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        var chosen = level.powerDetails.FindAll(power => power.isUsed || power.isGetFreePower);
        isRocketPowerSelectedFromBoost |= chosen.Exists(power => power.power_id == RocketBoost);
        if (chosen.Count == 0) yield break;
        if (Grid.GetNoramalBlockCounts() < CandiesForBoosts) shouldCallBoostPowers = true;
        else yield return StartRoutine(PlaceSelectedBoostPowers());
    }
}
