using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The course of a level: it is read at once, played from 4.7 s after that, and watched in every frame for its end. The
/// end is only noticed while the input is open, so whoever shuts the input has to open it again.
/// </summary>
public partial class LevelController
{
    /// <summary>The objectives are shown and the board slides in meanwhile.</summary>
    private const float IntroTime = 4.7f;

    /// <summary>Why the level waits until the player may move.</summary>
    internal const string Opening = "opening";

    private const int FirstPowerLevel = 10, LateSwapLevel = 18000;

    private static readonly string[] ScoreLabels =
        ["SafeArea/Level-No-Container/level-name-bg-P/txt-Score", "SafeArea/Level-No-Container/level-name-bg-L/txt-Score"];

    protected override void OnStart()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !screen.RunsLevels) return;
        Combo.OpenIfPossible();
        UnlockPowers();
        screen.ShowUnlockedPowers();
        screen.ShowPowerCounts();
        StartRoutine(Begin());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    public IEnumerator<Wait> StartLevel()
    {
        var screen = LevelScreen.Instance!;
        using var hold = screen.Pauses.For(Opening);
        foreach (var path in ScoreLabels)
            if (screen.Object.Find(path) is { } label) label.Require<TextView>().Text = "0";
        yield return StartRoutine(LoadLevel());

        var board = Board.Instance!;
        board.ChooseLesson();
        OrientationDetector.Instance.LockOrientation(true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.StartPlay());
    }

    protected override void OnFrame()
    {
        if (HasEnded || Board.Instance == null || !InputController.IsInputEnabled) return;
        var board = Board.Instance!;
        // Lost comes first. Once the closing sequence runs, IsWinSettled keeps a late loss from counting.
        var isLost = board.IsGameOver && !board.IsWinSettled;
        if (!isLost && !board.ClosingSequence.IsOver) return;
        if (LevelScreen.Instance is not { } screen || !screen.RunsLevels) return;
        // A window that the player has just opened over the board is answered first: the result would leave it behind.
        if (LevelScreen.IsCovered) return;
        HasEnded = true;
        StartRoutine(EndLevel(isLost ? Lost : Won, nameof(OnFrame)));
    }

    /// <summary>Ends the scaling of an object that has landed.</summary>
    public void ResetLook(SceneObject? sceneObject)
    {
        if (sceneObject == null) return;
        sceneObject.LocalScale = System.Numerics.Vector3.One;
        sceneObject.LocalAngle = 0;
        var picture = sceneObject.Get<BoardSprite>();
        if (picture != null) picture.Color = Color.White;
    }

    public void RotateWire(SceneObject cell) => cell.LocalAngle = Chance.Range(0, 180);

    public void ResetDepth(SceneObject piece) => piece.LocalPosition = piece.LocalPosition with { Z = 0 };

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(0.01f);
        TakeBoard();
        StartRoutine(StartLevel());
    }

    /// <summary>What has been unlocked stays so. Makers of levels try them with all powers.</summary>
    private static void UnlockPowers()
    {
        var (level, last) = (UserProfile.CurrentLevel, UserProfile.LastUnlockedLevel);
        if (level == FirstPowerLevel || last >= FirstPowerLevel || GameEditor.IsMakingLevels)
            foreach (var power in Power.All.Where(power => power.IsInBar is not null && power.Id != PowerIds.WateringCan)) Settings.SetInt(PowerStatus.Key(power.Id), 1);
        if (level == LateSwapLevel || last > LateSwapLevel) Settings.SetInt(PowerStatus.Key(PowerIds.Swap), 1);
    }
}
