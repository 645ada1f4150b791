using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides after how many rounds of rest the confectioner blinks.</summary>
internal sealed class GirlBlinking
{
    private const int FewestRounds = 5,
        MostRounds = 7;

    /// <summary>0 draws a new number.</summary>
    private int roundsUntilBlink = FewestRounds;

    private int roundsSinceBlink;

    /// <summary>She has just done something else.</summary>
    internal void Reset() => roundsSinceBlink = 0;

    /// <summary>She has rested for one more round.</summary>
    /// <returns>Whether she blinks now.</returns>
    internal bool CountRound()
    {
        if (roundsUntilBlink == 0)
            roundsUntilBlink = Chance.Range(FewestRounds, MostRounds + 1);
        roundsSinceBlink++;
        if (roundsSinceBlink < roundsUntilBlink)
            return false;
        roundsUntilBlink = roundsSinceBlink = 0;
        return true;
    }
}
