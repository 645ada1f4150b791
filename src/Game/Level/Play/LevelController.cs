using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Starts one level, watches for its end, and leads to the result. Each level has a controller of its own, on the same
/// object as its board.
/// </summary>
public partial class LevelController : Component
{
    /// <summary>Settings key: how often the player has played on after a loss, in all levels.</summary>
    internal const string RescuesKey = "TotalRescueCount";

    public static LevelController? Instance { get; private set; }

    /// <summary>The level is won, lost or given up, and its result is on the way.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>How often the player has played on in this level after losing it.</summary>
    public int RescueCount { get; private set; }

    // ---- What the player has brought along ----

    /// <summary>
    /// The boosts that the window before the level has offered, chosen or not. These are the window's own objects: it
    /// sees on them which boosts the level has not used.
    /// </summary>
    public List<BoostChoice> OfferedBoosts { get; } = [];

    /// <summary>Specials that the player gets for a row of wins. They are placed as the level opens.</summary>
    public List<RewardItem> CrownPowers { get; } = [];

    // ---- Parts with a state of their own ----

    /// <summary>The offer of extra moves and strikes of a power for watching a clip.</summary>
    public ComboOffer ComboOffer { get; } = new();

    internal WinsWithoutClips WinsWithoutClips { get; } = new();

    internal WinRecorder WinRecorder => field ??= new WinRecorder(this);

    // ---- Its course ----

    /// <summary>The player has given up, and <see cref="LevelLoss"/> shows the loss.</summary>
    internal void MarkGivenUp() => HasEnded = true;

    /// <summary>The player has lost, but got more moves or time: the level goes on.</summary>
    internal void ContinueAfterRescue()
    {
        RescueCount++;
        HasEnded = false;
    }

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
        {
            Log.Warn("A second level controller was added while one is alive");
            Destroy(this);
            return;
        }

        Instance = this;
    }

    // ---- Its end ----

    /// <summary>Looks whether the level has ended, and begins to lead to the result.</summary>
    protected override void OnFrame()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance);
        if (HasEnded || board == null || screen == null || !CanEnd(screen))
            return;
        // A level that was won stays won, even if its last moves meet what would lose it.
        var isLost = board.IsGameOver && !board.IsWinFinal;
        if (isLost)
            End(new LossSequence(this).Run(board, screen));
        else if (board.ClosingSequence.IsOver)
            End(new WinSequence(this).Run(board, screen));
    }

    /// <summary>
    /// Whoever shuts the input decides when the level may end. And a window that the player has just opened over the
    /// board is answered first: the result would leave it behind.
    /// </summary>
    private static bool CanEnd(LevelScreen screen) =>
        screen.RunsLevels && InputController.IsInputEnabled && !LevelScreen.IsCovered;

    private void End(IEnumerator<Wait> sequence)
    {
        HasEnded = true;
        StartRoutine(sequence);
    }
}
