using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads a level, starts the play 4.7 s later, and then looks in every frame whether it has ended. The end is only
/// noticed while the input is open, so whoever shuts the input has to open it again.
/// </summary>
public partial class LevelController
{
    /// <summary>Seconds in which the goals are shown and the board slides in.</summary>
    private const float IntroTime = 4.7f;

    /// <summary>The reason for which the level is paused until the player may move.</summary>
    internal const string Opening = "opening";

    /// <summary>
    /// Levels that unlock powers: the first one the whole bar, the other one the power that swaps any two sweets.
    /// </summary>
    private const int FirstPowerLevel = 10,
        LateSwapLevel = 18000;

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
        Combo.OpenIfPossible();
        UnlockPowers();
        screen.ShowUnlockedPowers();
        screen.ShowPowerCounts();
        StartRoutine(StartWithBoard());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    public IEnumerator<Wait> StartLevel()
    {
        var screen = LevelScreen.Instance!;
        using var hold = screen.Pauses.For(Opening);
        foreach (var path in ScoreLabels)
            if (screen.Object.Find(path) is { } label)
                label.Require<TextView>().Text = "0";
        yield return StartRoutine(LoadLevel());

        var board = Board.Instance!;
        board.ChooseLesson();
        OrientationDetector.Instance.LockOrientation(isHard: true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.StartPlay());
    }

    protected override void OnFrame()
    {
        var board = Board.Instance;
        if (HasEnded || board == null || !InputController.IsInputEnabled)
            return;
        // A level that was won stays won, even if its last moves meet what would lose it.
        var isLost = board.IsGameOver && !board.IsWinSettled;
        var isWon = board.ClosingSequence.IsOver;
        if (!isLost && !isWon)
            return;
        if (LevelScreen.Instance is not { } screen || !screen.RunsLevels)
            return;
        // A window that the player has just opened over the board is answered first: the result would leave it behind.
        if (LevelScreen.IsCovered)
            return;
        HasEnded = true;
        StartRoutine(isLost ? Lose() : Win());
    }

    /// <summary>Waits for the board and the level reader, which are added after this controller.</summary>
    private IEnumerator<Wait> StartWithBoard()
    {
        yield return Wait.Seconds(0.01f);
        TakeBoard();
        StartRoutine(StartLevel());
    }

    /// <summary>
    /// Unlocks the powers that the player has reached; they stay unlocked. Level makers try their levels with all of
    /// them.
    /// </summary>
    private static void UnlockPowers()
    {
        var (level, newest) = (UserProfile.CurrentLevel, UserProfile.LastUnlockedLevel);
        if (level == FirstPowerLevel || newest >= FirstPowerLevel || GameEditor.IsMakingLevels)
        {
            foreach (var power in Power.All)
                if (power.IsInBar is not null && power.Id != PowerIds.WateringCan)
                    Settings.SetInt(PowerStatus.Key(power.Id), 1);
        }

        if (level == LateSwapLevel || newest > LateSwapLevel)
            Settings.SetInt(PowerStatus.Key(PowerIds.Swap), 1);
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
