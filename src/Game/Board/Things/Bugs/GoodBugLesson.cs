namespace Pelloria.Game;

/// <summary>
/// While the lesson about good bugs runs, they jump to a certain cell, and leave certain gifts. The present lesson is
/// over before they first jump.
/// </summary>
internal static class GoodBugLesson
{
    /// <summary>Gifts by their numbers in levels: a stripe of colour 7, and a wrapper of colour 1.</summary>
    private const int Stripe = 81,
        Wrapper = 18;

    internal static readonly (int Row, int Column) Place = (6, 3);

    internal static bool IsRunning(Board board) => board.LessonCourse.Lesson?.Says("help_good_bug") == true;

    /// <summary>What the bugs of the lesson leave on a cell.</summary>
    internal static int GiftFor(Cell cell) => (cell.Row, cell.Column) == Place ? Stripe : Wrapper;
}
