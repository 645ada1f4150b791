using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Arms and uses the powers of the bar. A tap on its button arms a power, the next tap on a cell that it fits uses it,
/// and a second tap on the button puts it back. A power leaves the player's stock only when it is used, so it is not
/// lost if the level ends before that.
/// </summary>
public sealed partial class PowerUse : PartOfBoard
{
    /// <summary>
    /// Seconds without input after a tap on a power's button, and between two strikes that come by themselves.
    /// </summary>
    private const float TapTime = 0.5f,
        RestTime = 1;

    /// <summary>The power that waits for a cell; 0 for none.</summary>
    public int ArmedPower { get; private set; }

    /// <summary>A lesson teaches the armed power, which may do something else then.</summary>
    private bool isArmedForLesson;

    /// <summary>What the armed power does.</summary>
    internal Strike ArmedStrike => StrikeOf(ArmedPower, isArmedForLesson);

    /// <summary>Null for a power that strikes no cell.</summary>
    private static Strike? FindStrike(int id, bool isLesson) =>
        isLesson ? TaughtPowers.StrikeOf(id) : Power.Of(id)?.Strike;

    private static Strike StrikeOf(int id, bool isLesson) =>
        FindStrike(id, isLesson) ?? throw new ArgumentOutOfRangeException(nameof(id), id, "strikes no cell");

    private LessonRunner? LessonRunner => Object.Get<LessonRunner>();

    // ---- Arming ----

    /// <summary>
    /// The player has tapped the button of a power: arms it, puts it back if it is armed already, or offers to buy one
    /// if there is none left.
    /// </summary>
    public void TriggerPower(int id)
    {
        if (id == PowerIds.Rocket)
        {
            FireRocket();
            return;
        }

        var isLesson = Board.LessonCourse.TaughtPower == id;
        if (FindStrike(id, isLesson) is not { } strike || !strike.IsOfUseOn(Board))
            return;

        var screen = LevelScreen.Instance!;
        if (screen.IsPowerInUse)
        {
            var canBePutBack = ArmedPower == id && strike.CanBePutBack;
            if (canBePutBack && InputController.IsInputEnabled)
                PutArmedBack();
            return;
        }

        var hasPower = isLesson || OwnedPowers.CountOf(id) > 0;
        if (!hasPower)
        {
            LevelPowerPurchase.Open(id);
            return;
        }

        var isHelpInTheWay = screen.IsHelpOpen && !isLesson;
        if (!screen.IsGamePaused && !isHelpInTheWay)
            Arm(id, isLesson);
    }

    private void Arm(int id, bool isLesson)
    {
        InputController.Instance.DisableInputFor(TapTime);
        (ArmedPower, isArmedForLesson) = (id, isLesson);
        // A sweet that was chosen for a swap would look like the one to be struck.
        ClickSwap.Clear();
        if (isLesson && LessonRunner != null)
            LessonRunner.OnPowerArmed();
        Board.Aim.StartAiming(id);
        ShowCount(id);
    }

    /// <summary>
    /// Puts the armed power back, if there is one: the player doesn't want it, or the level has ended. Its darkness,
    /// its card and the light on its button go.
    /// </summary>
    internal void PutArmedBack()
    {
        if (ArmedPower == 0)
            return;
        var id = ArmedPower;
        ArmedPower = 0;
        ShowCount(id);
        Board.StartRoutine(Board.Aim.StopAiming());
        HintFinder.ResumeHints();
        LevelScreen.Instance!.OpenPowers();
        Board.Score.Multiply(1);
        InputController.Instance.DisableInputFor(TapTime);
        if (isArmedForLesson && LessonRunner != null)
            LessonRunner.OnPowerPutBack();
    }

    // ---- Using ----

    /// <summary>The rocket needs no cell: it flies at the boss.</summary>
    private void FireRocket()
    {
        var screen = LevelScreen.Instance!;
        var hasBoss = Board.Goals.IsOpen(Objective.BossHealth);
        if (!hasBoss || Board.IsWon || Board.IsGameOver || screen.IsPowerInUse)
            return;
        if (OwnedPowers.CountOf(PowerIds.Rocket) < 1)
        {
            LevelPowerPurchase.Open(PowerIds.Rocket);
            return;
        }

        if (screen.IsGamePaused || screen.IsHelpOpen)
            return;
        Board.StartRoutine(Board.BossRocket.Fire());
        TakeFromStock(PowerIds.Rocket);
    }

    /// <summary>
    /// The player has tapped a cell while a power is armed. If the power does not fit the cell, it stays armed.
    /// </summary>
    public void UseArmedPower(Cell cell)
    {
        var (id, isLesson) = (ArmedPower, isArmedForLesson);
        if (id == 0)
            return;
        var strike = StrikeOf(id, isLesson);
        if (!strike.IsOfUseOn(Board) || !TryUsePower(id, cell, isLesson))
            return;

        // A swap stays armed until its second cell has been tapped.
        if (id == PowerIds.Swap)
            return;
        ArmedPower = 0;
        if (!isLesson)
            TakeFromStock(id);
        if (strike.IsCounted)
            NewestLevelCounts.CountPower(id);
    }

    /// <summary>Uses a power on a cell, whether the player has it or not.</summary>
    /// <returns>False if the power does not fit the cell. Then nothing has happened.</returns>
    public bool TryUsePower(int id, Cell cell, bool isLesson)
    {
        var strike = StrikeOf(id, isLesson);
        if (!strike.Fits(cell) || swapChoice.Contains(cell))
            return false;
        if (id == PowerIds.Swap)
            PickForSwap(cell);
        else
            StartRoutine(Play(strike, cell));
        return true;
    }

    private IEnumerator<Wait> Play(Strike strike, Cell cell)
    {
        LevelScreen.Instance!.ShutPowers();
        if (strike.StrikesInTheDark)
            Board.Aim.HideArmed();
        else
            StartRoutine(Board.Aim.StopAiming());

        if (LessonRunner != null)
            LessonRunner.OnPowerUsed();
        InputController.Instance.DisableInput();
        if (strike.IsHeard)
            StartClip(BoardClips.Instance.PowerPlaced);
        yield return StartRoutine(strike.Play(Board, cell));

        if (strike.StrikesInTheDark)
            StartRoutine(Board.Aim.StopAiming());
        Board.LessonCourse.OnPowerActed();
        // The end of a lesson has opened the input.
        InputController.Instance.DisableInput();
        yield return StartRoutine(Board.PowerEffects.EndPower());

        OpenPowers(Board);
        // Only the next strike of a series waits for this. The board is the player's again.
        yield return Wait.Seconds(RestTime);
    }

    /// <summary>
    /// The player can arm another power, unless the level is won: then they stay shut while the board celebrates.
    /// </summary>
    private static void OpenPowers(Board board)
    {
        if (!board.IsWon && LevelScreen.Instance != null)
            LevelScreen.Instance.OpenPowers();
    }

    private static void TakeFromStock(int id)
    {
        OwnedPowers.Use(id);
        ShowCount(id);
    }

    private static void ShowCount(int id) => LevelScreen.Instance!.PowerBar.ShowCount(id);
}
