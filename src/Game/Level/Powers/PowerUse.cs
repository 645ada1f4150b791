namespace Pelloria.Game;

/// <summary>
/// Arms the powers of the bar. A tap on its button arms a power, the next tap on a cell that it fits uses it,
/// and a second tap on the button puts it back. A power leaves the player's stock only when it is used, so it is not
/// lost if the level ends before that.
/// </summary>
public sealed class PowerUse : BoardPart
{
    /// <param name="IsTaught">A lesson gives the power away. It may do something else then.</param>
    private sealed record Armed(int Power, bool IsTaught)
    {
        /// <summary>What the power does.</summary>
        internal Strike Strike { get; } = Strike.Of(Power, IsTaught);
    }

    /// <summary>The power that waits for a cell; null for none.</summary>
    private Armed? armed;

    /// <summary>The id of the power that waits for a cell; 0 for none.</summary>
    public int ArmedPower => armed?.Power ?? 0;

    internal bool IsAnyArmed => armed is not null;

    // ---- Arming ----

    /// <summary>
    /// The player has tapped the button of a power: arms it, puts it back if it is armed already, or offers to buy one
    /// if there is none left.
    /// </summary>
    public void TriggerPower(int id)
    {
        var isTaught = Board.LessonCourse.TaughtPower == id;
        if (!IsUseful(id, isTaught))
            return;

        var screen = LevelScreen.Instance!;
        if (screen.ArePowersDisabled)
        {
            // One is armed or at work. Until that has ended, a tap can only put back the armed one.
            var canDisarm = armed is { Strike.CanBeDisarmed: true } && InputController.IsInputEnabled;
            if (ArmedPower == id && canDisarm)
                Disarm();
            return;
        }

        var hasPower = isTaught || OwnedPowers.CountOf(id) > 0;
        if (!hasPower)
        {
            LevelPowerPurchase.Open(id);
            return;
        }

        var isHelpInTheWay = screen.IsHelpOpen && !isTaught;
        if (screen.IsGamePaused || isHelpInTheWay)
            return;
        if (id == PowerIds.Rocket)
            FireRocket();
        else
            Arm(new Armed(id, isTaught));
    }

    private bool IsUseful(int id, bool isTaught)
    {
        if (id == PowerIds.Rocket)
            return Board.Boss.CanBeHit;
        return Strike.Find(id, isTaught) is { } strike && strike.IsUsefulOn(Board);
    }

    private void Arm(Armed chosen)
    {
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        armed = chosen;
        // A sweet that was chosen for a swap would look like the one to be struck.
        ClickSwap.ClearSelection();
        if (chosen.IsTaught)
            Board.LessonCourse.PowerLesson?.OnArmed();
        Board.Aim.StartAiming(chosen.Power, chosen.Strike);
        ShowCount(chosen.Power);
    }

    /// <summary>
    /// Puts the armed power back, if there is one: the player doesn't want it, or the level has ended or is left.
    /// </summary>
    internal void Disarm()
    {
        if (armed is not { } putBack)
            return;
        armed = null;
        ShowCount(putBack.Power);
        // Its darkness, its card and the light on its button go.
        Board.StartRoutine(Board.Aim.StopAiming());

        HintFinder.ResumeHints();
        LevelScreen.Instance!.EnablePowers();
        // While a power is at work, points may count more than once.
        Board.Score.SetMultiplier(1);
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        if (putBack.IsTaught)
            Board.LessonCourse.PowerLesson?.OnDisarmed();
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
        if (armed is not { } used || !used.Strike.IsUsefulOn(Board))
            return;
        var hasStruck = Board.PowerStrikes.TryUse(used.Power, cell, used.IsTaught);
        // The swap needs two sweets, and stays armed until the player has tapped the second one.
        if (!hasStruck || Board.SwapPower.WaitsForSecond)
            return;

        armed = null;
        if (!used.IsTaught)
            TakeFromStock(used.Power);
        if (used.Strike.IsCounted)
            NewestLevelCounts.AddPower(used.Power);
    }

    private static void TakeFromStock(int id)
    {
        OwnedPowers.Use(id);
        ShowCount(id);
    }

    private static void ShowCount(int id) => LevelScreen.Instance!.PowerBar.ShowCount(id);
}
