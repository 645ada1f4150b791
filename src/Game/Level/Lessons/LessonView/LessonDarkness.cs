using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The darkness over the board while a step of a lesson is shown. <see cref="LessonView"/> makes it, and keeps bright
/// what the player should see.
/// </summary>
public sealed class LessonDarkness : Component
{
    public static LessonDarkness? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    /// <summary>While a lesson darkens the board, the screen keeps the back key and the powers shut.</summary>
    protected override void OnEnable() => LevelScreen.Instance!.StartHelp();

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
    }
}
