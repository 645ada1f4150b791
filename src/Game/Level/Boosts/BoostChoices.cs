using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boosts that the window before a level offers, and what the player has done with each. They outlive the window's
/// closing, so a boost can stay chosen for the next level.
/// </summary>
internal sealed class BoostChoices
{
    /// <summary>
    /// Settings key, set by the makers of the game: 1 if the boosts that were chosen for the level before stay chosen.
    /// </summary>
    internal const string CarryKey = "boostscreen_powers_carryforward";

    /// <summary>Tells whether the player who has chosen these boosts still plays here.</summary>
    private int handovers = DeviceHandover.Count;

    /// <summary>The level gets these objects, and notes on them what it has placed.</summary>
    internal List<BoostChoice> All { get; } = [];

    internal BoostChoice? Find(int id) => All.Find(boost => boost.PowerId == id);

    /// <summary>Updates how many of a boost the player has, and whether it is locked.</summary>
    internal BoostChoice Update(int id)
    {
        var boost = Find(id);
        if (boost is null)
        {
            boost = new BoostChoice(id);
            All.Add(boost);
        }

        boost.SetStock(OwnedPowers.CountOf(id), isLocked: !PowerStatus.IsUnlocked(id));
        return boost;
    }

    /// <summary>
    /// Called when the window opens: forgets what was chosen for the level before. If the makers want it so, boosts
    /// stay chosen as long as the player has any of them.
    /// </summary>
    internal void ClearLastLevel()
    {
        var isSamePlayer = handovers == DeviceHandover.Count;
        handovers = DeviceHandover.Count;
        var mayStayChosen = isSamePlayer && Settings.GetInt(CarryKey) != 0;
        if (mayStayChosen)
            ClearUsedUp();
        else
            All.Clear();
    }

    private void ClearUsedUp()
    {
        var usedUp = All.FindAll(boost => OwnedPowers.CountOf(boost.PowerId) < 1);
        foreach (var boost in usedUp)
        {
            boost.ClearSelection();
            // A free boost that is still owed stays, as no level has begun with it yet.
            if (!FreeBoost.IsOwed)
                boost.ClearFree();
        }
    }
}
