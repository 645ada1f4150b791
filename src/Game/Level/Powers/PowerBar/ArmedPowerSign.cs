namespace Pelloria.Game;

/// <summary>
/// Shows that the player has tapped a power of the bar and now chooses a cell for it: its button shines, and a card
/// explains it.
/// </summary>
internal sealed class ArmedPowerSign(LevelScreen screen, PowerBar bar)
{
    internal void Show(int power)
    {
        // In a lesson the button does not say that another tap puts the power back: the hand says what to tap.
        var canBeDisarmed = Board.Instance!.LessonCourse.TaughtPower != power;
        PowerButton.StartShining(bar.ButtonOf(power), canBeDisarmed);
        if (screen.ArmedPowerCard != null)
            screen.ArmedPowerCard.Require<PowerCard>().Explain(power);
    }

    /// <summary>The power is used or put back: its card slides out.</summary>
    internal void Hide()
    {
        StopShining();
        if (screen.ArmedPowerCard != null && screen.ArmedPowerCard.ActiveInTree)
            screen.ArmedPowerCard.Require<PowerCard>().SlideOut();
    }

    /// <summary>The level is over: the card goes at once.</summary>
    internal void Remove()
    {
        StopShining();
        if (screen.ArmedPowerCard != null)
            screen.ArmedPowerCard.SetActive(false);
    }

    private void StopShining()
    {
        foreach (var id in bar.Ids)
            PowerButton.StopShining(bar.ButtonOf(id));
    }
}
