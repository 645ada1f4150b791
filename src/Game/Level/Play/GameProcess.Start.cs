using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The course of a level: it is read at once, played from 4.7 s after that, and watched in every frame for its end. The
/// end is only noticed while the input is open, so whoever shuts the input has to open it again.
/// </summary>
public partial class GameProcess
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
        var screen = GamePlayUI.instance;
        if (screen == null || !screen.RunsLevels) return;
        UserProfile.instance.isComboPowerAvailale = UserProfile.instance.IsComboPowerAvailable();
        UnlockPowers();
        screen.setPowerStatus();
        screen.SetPowerCounts();
        StartRoutine(Begin());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    public IEnumerator<Wait> SetGameProcess()
    {
        var screen = GamePlayUI.instance!;
        using var hold = screen.Pauses.For(Opening);
        foreach (var path in ScoreLabels)
            if (screen.Object.Find(path) is { } label) label.Require<TextView>().Text = "0";
        yield return StartRoutine(LoadLevel());

        var board = GamePlay.instance!;
        board.CheckForHelp();
        OrientationDetector.instance.LockOrientation(true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.SetGamePlay());
    }

    protected override void OnFrame()
    {
        if (levelResultCalled || GamePlay.instance == null || !InputController.canInput) return;
        var board = GamePlay.instance!;
        // Lost comes first. Once the closing sequence runs, askedOnce keeps a late loss from counting.
        var isLost = board.gameOver && !board.askedOnce;
        if (!isLost && !board.ClosingSequence.IsOver) return;
        if (GamePlayUI.instance is not { } screen || !screen.RunsLevels) return;
        // A window that the player has just opened over the board is answered first: the result would leave it behind.
        if (GamePlayUI.IsCovered) return;
        levelResultCalled = true;
        StartRoutine(levelResult(isLost ? Lost : Won, nameof(OnFrame)));
    }

    /// <summary>Ends the scaling of an object that has landed.</summary>
    public void resetScale(SceneObject? go)
    {
        if (go == null) return;
        go.LocalScale = System.Numerics.Vector3.One;
        go.LocalAngle = 0;
        var picture = go.Get<sp2dSprite>();
        if (picture != null) picture.Color = Color.White;
    }

    public void RotateWiredBlock(SceneObject block) => block.LocalAngle = Chance.Range(0, 180);

    public void resetZ(SceneObject candy) => candy.LocalPosition = candy.LocalPosition with { Z = 0 };

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(0.01f);
        GamePlay.instance!.ObjectBaseScale = CellSize;
        TakeBoard();
        StartRoutine(SetGameProcess());
    }

    /// <summary>What has been unlocked stays so. Makers of levels try them with all powers.</summary>
    private static void UnlockPowers()
    {
        var (level, last) = (UserProfile.CurrentLevel, UserProfile.LastUnlokedLevel);
        if (level == FirstPowerLevel || last >= FirstPowerLevel || GameEditor.withCreator)
            foreach (var power in Power.All.Where(power => power.IsInBar is not null && power.Id != PowerIds.CookieKid)) Settings.SetInt(PowerStatus.Key(power.Id), 1);
        if (level == LateSwapLevel || last > LateSwapLevel) Settings.SetInt(PowerStatus.Key(PowerIds.Swap), 1);
    }
}
