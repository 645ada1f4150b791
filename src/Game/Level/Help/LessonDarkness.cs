using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The darkness over the board while a step of a lesson is shown. <see cref="LessonRunner"/> makes it, and keeps bright
/// what the player should see. The other parts of this class are for other editions of the game.
/// </summary>
public sealed partial class LessonDarkness : Component
{
    /// <summary>The template is one small black picture. At this scale it covers any screen.</summary>
    private static readonly Vector3 FullSize = new(113.6f, 113.6f, 113.6f);

    /// <summary>Not quite the middle of the screen. As the picture is far larger, nobody sees that.</summary>
    private static readonly Vector3 PlaceOnScreen = new(30, 0, 0);

    public static LessonDarkness? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    /// <summary>While a lesson darkens the board, the screen keeps the back key and the powers shut.</summary>
    protected override void OnEnable() => LevelScreen.Instance!.BeginHelp();

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
    }

    protected override void OnStart()
    {
        if (DeviceScreen.IsWide)
            Object.LocalAngle = 90;
        Object.AnchoredPosition3 = PlaceOnScreen;
        Object.LocalScale = FullSize;
    }
}
