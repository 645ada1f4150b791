using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides after how many rounds of rest the confectioner blinks.</summary>
internal sealed class GirlBlinking
{
    /// <summary>0 draws a new number.</summary>
    private int roundsUntilBlink = 5;

    private int roundsSinceBlink;

    /// <summary>She has just done something else.</summary>
    internal void StartAnew() => roundsSinceBlink = 0;

    /// <summary>She has rested for one more round.</summary>
    /// <returns>Whether she blinks now.</returns>
    internal bool CountRound()
    {
        if (roundsUntilBlink == 0)
            roundsUntilBlink = Chance.Range(5, 8);
        roundsSinceBlink++;
        if (roundsSinceBlink < roundsUntilBlink)
            return false;
        roundsUntilBlink = roundsSinceBlink = 0;
        return true;
    }
}
