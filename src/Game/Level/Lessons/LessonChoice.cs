using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the lesson with which a level begins: that of its number, or one for a power that the level is the first to
/// need.
/// </summary>
internal static class LessonChoice
{
    /// <summary>
    /// The powers that come with a goal: they are taught in the first level that has such a goal, whichever that is.
    /// For each of them, the settings key that is 1 once it has been taught. The key of the watering can has an older
    /// name for flowers.
    /// </summary>
    private static readonly Dictionary<int, string> TaughtKeys = new()
    {
        [PowerIds.FillTray] = "isTrayHelpDisplayed",
        [PowerIds.WateringCan] = "isCookieManHelpDisplayed",
    };

    /// <summary>Null if the level begins without a lesson.</summary>
    public static Lesson? ChooseLesson(Board board)
    {
        if (!GameSwitches.ShowsLessons || !IsLevelOfRoad)
            return null;
        var lessons = LevelScreen.Instance!.Lessons.All;
        var lessonOfLevel = LevelSource.IsForeignLevel
            ? null
            : lessons.Find(lesson => lesson.LevelNo == UserProfile.CurrentLevel);
        return lessonOfLevel ?? lessons.Find(lesson => TeachesNewPower(lesson, board));
    }

    /// <summary>
    /// Levels of seasons and events have numbers of the road, too, but not the lessons that belong to these numbers.
    /// </summary>
    private static bool IsLevelOfRoad
    {
        get
        {
            var isMadeForEvent = GameEditor.IsMakingLevels && EditedLevel.Form == EditedLevel.EventForm;
            return !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0 && !isMadeForEvent;
        }
    }

    /// <summary>A lesson has taught this power, and need not come again.</summary>
    public static void MarkTaught(int power)
    {
        if (TaughtKeys.TryGetValue(power, out var key))
            Settings.SetInt(key, 1);
    }

    /// <summary>The lesson teaches a power that this level needs, and the player does not know it yet.</summary>
    private static bool TeachesNewPower(Lesson lesson, Board board)
    {
        var belongsToOneLevel = lesson.LevelNo != 0;
        var power = lesson.Steps[0].Power;
        if (belongsToOneLevel || !TaughtKeys.TryGetValue(power, out var key))
            return false;
        var isKnown = Settings.GetInt(key) != 0;
        var isNeeded = Power.Of(power) is { IsInBar: { } isInBar } && isInBar(board);
        return !isKnown && isNeeded && CanBeTried(power, board);
    }

    /// <summary>The watering can needs a flower that neither wire nor a web holds.</summary>
    private static bool CanBeTried(int power, Board board) =>
        power != PowerIds.WateringCan || board.Grid.FirstCell(HasFreeFlower) is not null;

    private static bool HasFreeFlower(Cell cell) =>
        CellCode.HasJellyOrPiece(cell.Code) && Board.HoldsKind(cell, PieceKind.Flower);
}
