using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds out whether the player can do what a lesson asks for. The board may have changed since the lesson was written.
/// </summary>
internal static class LessonCheck
{
    /// <summary>
    /// A step without a button to skip it, a power to use or two cells to swap would lock the player in.
    /// </summary>
    internal static bool CanBeDone(LessonStep step)
    {
        if (step.HasSkipButton || CanUsePower(step))
            return true;
        var asksForSwap = !step.IsHint && step.Mode == LessonMode.Swap;
        if (asksForSwap && HasSwap(LessonCells.Find(step.WorkCells)))
            return true;
        Log.Warn($"The lesson of level {UserProfile.CurrentLevel} has a step that cannot be done; it ends");
        return false;
    }

    internal static bool CanStart(Lesson? lesson) => lesson?.Steps.FirstOrDefault() is { } first && CanBeDone(first);

    private static bool HasSwap(List<Cell> cells) =>
        cells.Exists(first => cells.Exists(second => PlayerSwap.CanSwap(first, second)));

    private static bool CanUsePower(LessonStep step) =>
        step.Power > 0
        && LevelScreen.Instance!.PowerBar.ButtonOf(step.Power) != null
        && Board.Instance!.PowerTargets.CellsFor(step.Power, isLesson: true).Count > 0;
}
