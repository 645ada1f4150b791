using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the sector in which the wheel will stop. What stands on the sectors is in the template.</summary>
public static class SpinOdds
{
    /// <summary>Settings key: 1 once the player has opened the wheel, though its name says the opposite.</summary>
    private const string HasDrawnKey = "isFirstSpin";

    /// <summary>
    /// The sector that is drawn when the player opens the wheel for the first time, even if they close it without a
    /// turn. It has more moves than all others of the free wheel but one.
    /// </summary>
    private const int FirstSector = 6;

    /// <summary>How often each sector wins, of a hundred turns.</summary>
    private static readonly List<float> FreeWeights = [12, 13, 13, 10, 12, 15, 13, 12],
        PaidWeights = [2, 30, 1, 10, 1, 25, 1, 30];

    /// <summary>The first time in a player's life the sector is a good one.</summary>
    /// <returns>1 to 8.</returns>
    public static int PickSector(bool isFree)
    {
        if (Settings.GetInt(HasDrawnKey) == 0)
        {
            Settings.SetInt(HasDrawnKey, 1);
            return FirstSector;
        }

        return Choice.Pick([.. WheelMotion.AllSectors], isFree ? FreeWeights : PaidWeights)!.Value;
    }
}
