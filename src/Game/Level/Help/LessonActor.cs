namespace Pelloria.Game;

/// <summary>
/// Names of things that usually act by chance. A lesson that speaks of one names it in <see cref="Lesson.Actor"/>: then
/// it acts at once, in the second step. Files of lessons have these names.
/// </summary>
internal static class LessonActor
{
    internal const string Boss = "helpYetiStage",
        IceCreamMachine = "helpIceFillerStage",
        Doughnut = "helpDoubleCounter";

    /// <summary>The step in which they act.</summary>
    internal const int ActingStep = 2;
}
