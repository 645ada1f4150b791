using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boost that a player gets for watching a clip: it is drawn by lot, and the level places it besides those that
/// were chosen. Until a level has begun with it, the game owes it to the player, also if it is closed in between.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Settings key: there while a clip has been watched and no level has begun since.</summary>
    private const string OwedKey = "BoostForClipOwed";

    /// <summary>The chance of each boost, in percent.</summary>
    private static readonly (int Boost, int Percent)[] UsualLots =
        [(PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 70)],
        BossLots = [(PowerIds.RocketPop, 25), (PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 45)];

    /// <summary>The level that is open has got a free boost and has not placed it yet.</summary>
    private static bool HasFreeBoostInLevel => LevelController.Instance!.OfferedBoosts.Exists(boost => boost.IsFree);

    private static void OweFreeBoost() => Settings.SetInt(OwedKey, 1);

    /// <summary>Grants the boost for a clip that was watched before this window opened.</summary>
    private void GrantOwedBoost()
    {
        if (Settings.Has(OwedKey) && !OfferedBoosts.Exists(boost => boost.IsFree))
            GrantFreeBoost();
    }

    public void GrantAndStart()
    {
        GrantFreeBoost();
        StartLevel();
    }

    /// <summary>Draws the free boost and gives it to the player.</summary>
    /// <returns>Its number, from <see cref="PowerIds"/>.</returns>
    internal int GrantFreeBoost()
    {
        var drawn = DrawFreeBoost();
        if (ChoiceOf(drawn) is not { } boost)
            return drawn;
        boost.AddFree();
        ShowBoostButton(drawn);
        return drawn;
    }

    private int DrawFreeBoost()
    {
        var lots = IsBossLevel ? BossLots : UsualLots;
        var drawn = Chance.Pick(lots.SelectMany(lot => Enumerable.Repeat(lot.Boost, lot.Percent)).ToList());
        var hasChosenRocket = ChoiceOf(PowerIds.RocketPop) is { IsChosen: true };
        if (drawn != PowerIds.RocketPop || !hasChosenRocket)
            return drawn;
        // A second rocket would be of little use.
        return Chance.Pick([PowerIds.ColourBomb, PowerIds.PlusThreeMoves]);
    }
}
