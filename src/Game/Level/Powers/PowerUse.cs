using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Arms the powers of the bar. A tap on its button arms a power, the next tap on a cell that it fits uses it,
/// and a second tap on the button puts it back. A power leaves the player's stock only when it is used, so it is not
/// lost if the level ends before that.
/// </summary>
public sealed class PowerUse : PartOfBoard
{
    /// <summary>Seconds without input after a tap on a power's button.</summary>
    private const float TapTime = 0.5f;

    /// <summary>The power that waits for a cell; 0 for none.</summary>
    public int ArmedPower { get; private set; }

    internal bool IsAnyArmed => ArmedPower != 0;

    /// <summary>A lesson teaches the armed power, which may do something else then.</summary>
    private bool isArmedForLesson;

    /// <summary>What the armed power does.</summary>
    internal Strike ArmedStrike => Strike.Of(ArmedPower, isArmedForLesson);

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
        if (Strike.Find(id, isLesson) is not { } strike || !strike.IsOfUseOn(Board))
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
        if (!IsAnyArmed)
            return;
        var id = ArmedPower;
        ArmedPower = 0;
        ShowCount(id);
        Board.StartRoutine(Board.Aim.StopAiming());
        HintFinder.ResumeHints();
        LevelScreen.Instance!.OpenPowers();
        // While a power is at work, points may count more than once.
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
        var strike = Strike.Of(id, isLesson);
        if (!strike.IsOfUseOn(Board) || !Board.PowerStrikes.TryUse(id, cell, isLesson))
            return;

        // A swap stays armed until its second cell has been tapped.
        if (id == PowerIds.Swap)
            return;
        ArmedPower = 0;
        if (!isLesson)
            TakeFromStock(id);
        if (strike.IsCounted)
            NewestLevelCounts.AddPower(id);
    }

    /// <summary>The armed power is at work, and waits for no cell any more.</summary>
    internal void Disarm() => ArmedPower = 0;

    private static void TakeFromStock(int id)
    {
        OwnedPowers.Use(id);
        ShowCount(id);
    }

    private static void ShowCount(int id) => LevelScreen.Instance!.PowerBar.ShowCount(id);
}
