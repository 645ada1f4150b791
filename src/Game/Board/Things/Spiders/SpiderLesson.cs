using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// For levels that teach spiders in level 81: in the second step, the spider jumps where the text says. The levels of
/// this game teach them in level 961, so here this does nothing.
/// </summary>
internal static class SpiderLesson
{
    private const int Level = 81,
        StepOfJump = 2;

    private static readonly (int Row, int Column) Start = (2, 3),
        End = (2, 5);

    /// <returns>Null in other levels and steps, and if the spider is not there any more.</returns>
    internal static (List<Cell> Spiders, List<Cell> Targets)? FindJump(Board board)
    {
        if (UserProfile.CurrentLevel != Level || board.LessonCourse.StepNumber != StepOfJump)
            return null;
        var (start, end) = (board.Grid[Start.Row, Start.Column], board.Grid[End.Row, End.Column]);
        return HoldsKind(start, PieceKind.Creature) ? ([start], [end]) : null;
    }
}
