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

    // ---- Arming ----

    /// <summary>
    /// The player has tapped the button of a power: uses it, puts it back if it is armed already, or offers to buy one
    /// if there is none left.
    /// </summary>
    public void TriggerPower(int id)
    {
        var isLesson = Board.LessonCourse.TaughtPower == id;
        if (!IsOfUse(id, isLesson))
            return;

        var screen = LevelScreen.Instance!;
        if (screen.ArePowersShut)
        {
            if (ArmedPower == id && ArmedStrike.CanBePutBack && InputController.IsInputEnabled)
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
        if (screen.IsGamePaused || isHelpInTheWay)
            return;
        if (id == PowerIds.Rocket)
            FireRocket();
        else
            Arm(id, isLesson);
    }

    private bool IsOfUse(int id, bool isLesson)
    {
        if (id == PowerIds.Rocket)
            return Board.Boss.CanBeHit;
        return Strike.Find(id, isLesson) is { } strike && strike.IsOfUseOn(Board);
    }

    private void Arm(int id, bool isLesson)
    {
        InputController.Instance.DisableInputFor(TapTime);
        (ArmedPower, isArmedForLesson) = (id, isLesson);
        // A sweet that was chosen for a swap would look like the one to be struck.
        ClickSwap.Clear();
        if (isLesson)
            Board.LessonCourse.PowerLesson?.OnArmed();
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
        if (isArmedForLesson)
            Board.LessonCourse.PowerLesson?.OnPutBack();
    }

    // ---- Using ----

    /// <summary>The rocket needs no cell: it flies at the boss.</summary>
    private void FireRocket()
    {
        Board.StartRoutine(Board.BossRocket.Fire());
        TakeFromStock(PowerIds.Rocket);
    }

    /// <summary>
    /// The player has tapped a cell while a power is armed. If the power does not fit the cell, it stays armed.
    /// </summary>
    public void UseArmedPower(Cell cell)
    {
        if (!IsAnyArmed || !ArmedStrike.IsOfUseOn(Board))
            return;
        var (id, isLesson, isCounted) = (ArmedPower, isArmedForLesson, ArmedStrike.IsCounted);
        if (!Board.PowerStrikes.TryUse(id, cell, isLesson))
            return;

        // It swaps two sweets, and stays armed until the second one has been tapped. Only lessons have it, for free.
        if (id == PowerIds.Swap)
            return;
        EndWaiting();
        if (!isLesson)
            TakeFromStock(id);
        if (isCounted)
            NewestLevelCounts.AddPower(id);
    }

    /// <summary>The armed power is at work, and waits for no cell any more.</summary>
    internal void EndWaiting() => ArmedPower = 0;

    private static void TakeFromStock(int id)
    {
        OwnedPowers.Use(id);
        ShowCount(id);
    }

    private static void ShowCount(int id) => LevelScreen.Instance!.PowerBar.ShowCount(id);
}
