using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boost that a player gets for watching an advertising clip. It is drawn by lot, and the level places it besides
/// the boosts that were chosen.
/// </summary>
internal static class FreeBoost
{
    private const string OwedKey = "BoostForClipOwed";

    /// <summary>The chance of each boost, in percent.</summary>
    /// <remarks>Each needs a picture in BoostVideoReward.tpl, and a text in BoostVideoReward.NameOfBoost.</remarks>
    private static readonly (int Boost, int Percent)[] DefaultChances =
    [
        (PowerIds.ColourBomb, 30),
        (PowerIds.PlusThreeMoves, 70),
    ];

    /// <summary>The same for a level against a boss.</summary>
    private static readonly (int Boost, int Percent)[] BossChances =
    [
        (PowerIds.RocketPop, 25),
        (PowerIds.ColourBomb, 30),
        (PowerIds.PlusThreeMoves, 45),
    ];

    /// <summary>
    /// The clip has been watched, and no level has begun with the boost since. This is stored, so the player gets the
    /// boost even if the game is closed in between.
    /// </summary>
    internal static bool IsOwed
    {
        get => Settings.Has(OwedKey);
        set
        {
            if (value)
                Settings.SetInt(OwedKey, 1);
            else
                Settings.Delete(OwedKey);
        }
    }

    /// <param name="hasRocket">The player has chosen a rocket for this level. A second one would be of little
    /// use.</param>
    /// <returns>The boost's number, from <see cref="PowerIds"/>.</returns>
    internal static int PickAtRandom(bool isBossLevel, bool hasRocket)
    {
        var chances = isBossLevel ? BossChances : DefaultChances;
        // Each boost lies in the hat as often as its percentage says.
        var hat = chances.SelectMany(chance => Enumerable.Repeat(chance.Boost, chance.Percent)).ToList();
        var drawn = Chance.Pick(hat);
        if (drawn == PowerIds.RocketPop && hasRocket)
            return Chance.Pick([PowerIds.ColourBomb, PowerIds.PlusThreeMoves]);
        return drawn;
    }
}
