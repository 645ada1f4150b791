namespace Pelloria.Game;

/// <summary>
/// Names of things that can act as the text of a lesson says. Such a lesson names one in <see cref="Lesson.Actor"/>: in
/// the second step the boss hits a certain cell, each ice cream machine fills a cup, or a box holds a red doughnut. No
/// lesson of the game uses this now. Files of lessons have these names.
/// </summary>
internal static class LessonActor
{
    internal const string Boss = "helpYetiStage",
        IceCreamMachine = "helpIceFillerStage",
        Doughnut = "helpDoubleCounter";

    /// <summary>The step in which they act.</summary>
    internal const int ActingStep = 2;
}
