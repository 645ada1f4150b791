using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the player's lives back one by one, and counts down the time to the next one.</summary>
internal sealed class LifeRefill(LifeController lives, LifeStock stock)
{
    private Routine? countdown;

    /// <summary>Counts down from now on, unless the count is full.</summary>
    internal void Run()
    {
        if (!stock.IsFull && countdown is not { IsRunning: true })
            countdown = lives.StartRoutine(RefillOneByOne());
    }

    /// <summary>Gives the lives that have come back since somebody last looked.</summary>
    internal void GiveDueLives()
    {
        if (stock.AddRefilled())
            lives.NotifyLifeCount();
    }

    private IEnumerator<Wait> RefillOneByOne()
    {
        while (!stock.IsFull)
        {
            yield return Countdown.Run(lives, FindTimeLeft, ShowTimeLeft);
            // After this, the next wait has begun.
            if (!stock.IsFull)
                GiveDueLives();
        }

        stock.ResetTimeLeft();
        lives.NotifyLifeCount();
    }

    /// <summary>None once the count is full, such as by a gift: that ends the countdown.</summary>
    private TimeSpan FindTimeLeft() => stock.IsFull ? TimeSpan.Zero : LifeStock.UntilNext;

    private void ShowTimeLeft(TimeSpan left)
    {
        stock.SetTimeLeft(left);
        // Listeners show the whole wait already.
        var hasJustBegun = stock.SecondsToNext >= LifeStock.RefillSeconds;
        if (!hasJustBegun && !stock.IsFull)
            lives.NotifyTimeLeft();
    }
}
