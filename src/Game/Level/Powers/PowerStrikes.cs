using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets powers of the bar strike. <see cref="PowerUse"/> asks for it when the player has aimed, and others when a power
/// comes by itself.
/// </summary>
public sealed class PowerStrikes : BoardPart
{
    /// <summary>Seconds between two strikes that come by themselves.</summary>
    private const float RestTime = 1;

    /// <summary>Uses a power on a cell, whether the player has it or not.</summary>
    /// <returns>False if the power does not fit the cell. Then nothing has happened.</returns>
    public bool TryUse(int id, Cell cell, bool isLesson)
    {
        var strike = Strike.Of(id, isLesson);
        if (!strike.Fits(cell) || Board.SwapPower.IsFirstCell(cell))
            return false;
        if (id == PowerIds.Swap)
            PickForSwap(cell);
        else
            StartRoutine(Play(strike, cell));
        return true;
    }

    /// <summary>The power that swaps any two sweets needs two taps.</summary>
    private void PickForSwap(Cell cell)
    {
        // What it clears is worth as much as what the hammer clears. The first tap only picks a sweet up.
        Board.Score.SetMultiplier(Hammer.PointsFactor);
        if (Board.SwapPower.PickUp(cell) is not var (first, second))
            return;
        Board.Aim.HideArmed();
        PlaySound(BoardClips.Instance.SwapPower);
        StartRoutine(Swap(first, second));
    }

    private IEnumerator<Wait> Swap(Cell first, Cell second)
    {
        yield return StartRoutine(Board.SwapPower.Swap(first, second));
        EnablePowersUnlessWon();
    }

    /// <summary>Uses a power on a cell at which nobody has aimed. It costs the player nothing.</summary>
    internal IEnumerator<Wait> StrikeAt(int id, Cell cell)
    {
        // Of the powers that strike by themselves, the player's records count only this one.
        if (id == PowerIds.FillTray)
            NewestLevelCounts.AddPower(id);
        return Play(Strike.Of(id, isLesson: false), cell);
    }

    private IEnumerator<Wait> Play(Strike strike, Cell cell)
    {
        LevelScreen.Instance!.DisablePowers();
        InputController.Instance.DisableInput();
        Board.LessonCourse.PowerLesson?.OnUsed();
        // As a rule the board grows light as the power strikes, but some powers strike in the dark.
        if (strike.StrikesInTheDark)
            Board.Aim.HideArmed();
        else
            StartRoutine(Board.Aim.StopAiming());
        if (strike.PlaysSound)
            PlaySound(BoardClips.Instance.PowerPlaced);
        yield return StartRoutine(strike.Play(Board, cell));
        if (strike.StrikesInTheDark)
            StartRoutine(Board.Aim.StopAiming());

        yield return StartRoutine(EndMove());
        EnablePowersUnlessWon();
        // Only the next strike of a series waits for this. The board is the player's again.
        yield return Wait.Seconds(RestTime);
    }

    private IEnumerator<Wait> EndMove()
    {
        Board.LessonCourse.OnPowerUsed();
        // If that was the last step of a lesson, it has opened the input in the middle of the move.
        InputController.Instance.DisableInput();
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>The player can arm another power. While a won board celebrates, the powers stay shut.</summary>
    private void EnablePowersUnlessWon()
    {
        if (!IsWon && LevelScreen.Instance != null)
            LevelScreen.Instance.EnablePowers();
    }
}
