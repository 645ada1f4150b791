using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Places what the player has chosen or won before the level.</summary>
public partial class GamePlay
{
    public bool isPowerInUseFlag, isRocketPowerSelectedFromBoost;

    /// <summary>Boosts or trophy powers wait for more plain candies.</summary>
    public bool shouldCallBoostPowers, shouldCallTrophyPowers;

    /// <summary>A lesson is over, and what it held back can be placed.</summary>
    public void callPlaceboostPower() => StartRoutine(nameof(CallPlaceSelectedBoostPowers));

    public IEnumerator<Wait> CallPlaceSelectedBoostPowers()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.canInput) yield return Wait.Frame;
        yield return StartRoutine(PlacePendingCrown());
        if (Object.ActiveInTree && GameProcess.instance!.powerDetails.Exists(power => power.isUsed || power.isGetFreePower))
            StartRoutine(nameof(PlaceSelectedBoostPowers));
    }

    public int TotalTrophyPowers() => GameProcess.instance!.TrophyPowerDetails
        .Where(power => power.isGetFreePower).Sum(power => Math.Max(power.GetFreePowerCount, 0));

    /// <summary>What could not be placed at the start of the level, when the board has enough plain candies now.</summary>
    private IEnumerator<Wait> PlacePendingPowers()
    {
        var level = GameProcess.instance!;
        if (shouldCallTrophyPowers) yield return StartRoutine(PlacePendingCrown());

        if (shouldCallBoostPowers && level.powerDetails.Exists(power => (power.isUsed || power.isGetFreePower) && CanPlace(BoostOf(power.power_id)))
            && Grid.GetNoramalBlockCounts() >= CandiesForBoosts)
        {
            shouldCallBoostPowers = false;
            yield return StartRoutine("PlaceSelectedBoostPowers");
        }
    }
}
