using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the lesson with which a level begins: that of its number, or one for a power that the level is the first to
/// need.
/// </summary>
internal static class LessonChoice
{
    /// <summary>
    /// Settings keys that are 1 once a power has been taught, with the names that trays and flowers had when the keys
    /// were made. These powers come with some goals, and are taught in the first level that has such a goal, whichever
    /// that is.
    /// </summary>
    private static readonly Dictionary<int, string> TaughtKeys = new()
    {
        [PowerIds.FillTray] = "isTrayHelpDisplayed",
        [PowerIds.WateringCan] = "isCookieManHelpDisplayed",
    };

    /// <summary>Null if the level begins without a lesson.</summary>
    public static Lesson? For(Board board)
    {
        if (LevelScreen.IsSeasonLevel || !GameSwitches.ShowsLessons || UserProfile.PlayedEventName.Length > 0)
            return null;
        // Levels that are made for an event have numbers of the road, but not the lessons that belong to these numbers.
        if (GameEditor.IsMakingLevels && EditedLevel.Form == EditedLevel.EventForm)
            return null;
        var lessons = LevelScreen.Instance!.Lessons.All;
        var lessonOfLevel = LevelSource.IsForeignLevel
            ? null
            : lessons.Find(lesson => lesson.LevelNo == UserProfile.CurrentLevel);
        return lessonOfLevel ?? lessons.Find(lesson => TeachesNewPower(lesson, board));
    }

    /// <summary>A lesson has taught this power, and need not come again.</summary>
    public static void NoteTaught(int power)
    {
        if (TaughtKeys.TryGetValue(power, out var key))
            Settings.SetInt(key, 1);
    }

    /// <summary>The lesson teaches a power that this level needs, and the player does not know it yet.</summary>
    private static bool TeachesNewPower(Lesson lesson, Board board)
    {
        var belongsToOneLevel = lesson.LevelNo != 0;
        if (belongsToOneLevel || !TaughtKeys.TryGetValue(lesson.Steps[0].Power, out var key))
            return false;
        var isKnown = Settings.GetInt(key) != 0;
        return !isKnown && NeedsPower(board, lesson.Steps[0].Power);
    }

    private static bool NeedsPower(Board board, int power) =>
        power switch
        {
            PowerIds.FillTray => board.Goals.IsOpen(Objective.Tray),
            PowerIds.WateringCan => board.Goals.IsOpen(Objective.Flowers)
                && UserProfile.CurrentLevel != Power.LevelWithoutWateringCan
                && board.Grid.FirstCell(HasFreeFlower) is not null,
            _ => false,
        };

    /// <summary>Neither wire nor a web holds the flower.</summary>
    private static bool HasFreeFlower(Cell cell) =>
        CellCode.HasJellyOrPiece(cell.Code) && Board.HoldsKind(cell, PieceKind.Flower);
}
