using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads a level, and starts the play 4.7 s later.</summary>
public partial class LevelController
{
    /// <summary>Seconds in which the goals are shown and the board slides in.</summary>
    private const float IntroTime = 4.7f;

    /// <summary>The reason for which the level is paused until the player may move.</summary>
    internal const string Opening = "opening";

    /// <summary>The points beside the number of the level, upright and wide.</summary>
    private static readonly string[] ScoreLabels =
    [
        LevelScreen.LevelNumber + "/level-name-bg-P/txt-Score",
        LevelScreen.LevelNumber + "/level-name-bg-L/txt-Score",
    ];

    protected override void OnStart()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !screen.RunsLevels)
            return;
        ComboOffer.OpenIfPossible();
        PowerStatus.UnlockReachedPowers();
        screen.PowerBar.ShowLocks();
        screen.PowerBar.ShowCounts();
        StartRoutine(StartWithBoard());
    }

    /// <summary>Waits for the board and the level reader, which are added after this controller.</summary>
    private IEnumerator<Wait> StartWithBoard()
    {
        yield return Wait.Seconds(0.01f);
        FindAndHideBoard();
        StartRoutine(StartLevel());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    private IEnumerator<Wait> StartLevel()
    {
        var screen = LevelScreen.Instance!;
        using var hold = screen.Pauses.For(Opening);
        foreach (var path in ScoreLabels)
            if (screen.Object.Find(path) is { } label)
                label.Require<TextView>().Text = "0";
        yield return StartRoutine(LoadLevel());

        var board = Board.Instance!;
        board.LessonCourse.Choose();
        OrientationDetector.Instance.LockOrientation(isHard: true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.StartPlay());
    }

    // ---- For tweens of other editions; nothing in this one calls these ----

    public void ResetLook(SceneObject? sceneObject)
    {
        if (sceneObject == null)
            return;
        sceneObject.LocalScale = System.Numerics.Vector3.One;
        sceneObject.LocalAngle = 0;
        var picture = sceneObject.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White;
    }

    public void RotateWire(SceneObject cell) => cell.LocalAngle = Chance.Range(0, 180);

    public void ResetDepth(SceneObject piece) => piece.LocalPosition = piece.LocalPosition with { Z = 0 };
}
