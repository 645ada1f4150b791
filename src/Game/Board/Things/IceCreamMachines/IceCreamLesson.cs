namespace Pelloria.Game;

/// <summary>
/// In the last step of the lesson about <see cref="IceCreamMachines"/>, the player matches the first cup of these
/// machines. So this cup has a fixed place and colour.
/// </summary>
internal sealed class IceCreamLesson
{
    private const int Level = 321;

    // Lessons.json lights this cell. Sweets beside it have this colour.
    private static readonly (int Row, int Column) CupPlace = (5, 4);
    private const int CupColour = 7;

    private bool isFirstCupTaken;

    /// <returns>Null in other levels, and for all later cups.</returns>
    public (Cell Target, int Colour)? TakeFirstCup(List<Cell> targets)
    {
        if (UserProfile.CurrentLevel != Level || isFirstCupTaken)
            return null;
        isFirstCupTaken = true;
        var target = targets.Find(cell => (cell.Row, cell.Column) == CupPlace) ?? targets[0];
        return (target, CupColour);
    }
}
