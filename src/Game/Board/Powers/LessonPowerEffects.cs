using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What two powers do while a lesson teaches them: less than later, see <see cref="LessonStrikes"/>. At present, only
/// the rocket box has such a lesson.
/// </summary>
public sealed class LessonPowerEffects : BoardPart
{
    /// <summary>The sweet bomb hits nothing: its lesson would only show how a power is used.</summary>
    internal static IEnumerator<Wait> HitNothing()
    {
        yield return Wait.Frame;
    }

    /// <summary>The rocket box clears the row and the column of a cell, from the lowest cell up.</summary>
    internal IEnumerator<Wait> ClearRowAndColumn(Cell target)
    {
        yield return StartRoutine(PowerMarker.Show(target, "plus-power", time: 0.1f));
        Board.BlastSounds.PlayStripe(target.Piece);
        var cells = Board.LineBlast.Fire(target, BlastLines.RowAndColumn, byPower: true);
        // Rows are counted from the top.
        foreach (var cell in cells.OrderByDescending(cell => cell.Row).ToList())
        {
            yield return StartRoutine(Board.HitPiece(cell, byHammer: true));
            QueueFall(cell);
        }
    }
}
