using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Begins the lesson of a level, as soon as the new board has settled.</summary>
internal static class LessonStart
{
    /// <summary>Seconds from the end of the opening until the first step of the lesson.</summary>
    private const float Delay = 1;

    /// <summary>
    /// The board may have changed since its lesson was written. If the first step cannot be done, the level begins
    /// without a lesson.
    /// </summary>
    internal static void DropIfImpossible(LessonCourse course, LevelScreen screen)
    {
        if (!course.IsInLevel || LessonCheck.CanStart(course.Lesson))
            return;
        course.Cancel();
        // They have been waiting for the end of the lesson.
        screen.ShowPanelsAtStart();
    }

    internal static IEnumerator<Wait> Run(Board board)
    {
        // A shuffle would shut the input behind the lesson, and nobody would open it.
        while (board.Shuffle.IsShuffling)
            yield return Wait.Frame;
        // Settling has opened the input, but a swipe before the first step would end the lesson.
        InputController.Instance.DisableInput();
        // The board is at the first step now. The runner shows it a moment later.
        board.LessonCourse.Start(board.LessonCourse.Lesson!);
        yield return Wait.Seconds(Delay);
        board.Object.Add<LessonRunner>();
    }
}
