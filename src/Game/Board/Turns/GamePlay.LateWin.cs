using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The last objective can be met between two moves: by the clock, or by something that lands after its move.</summary>
public partial class GamePlay
{
    /// <summary>What still lands decides about a level that has run out of moves or time.</summary>
    public InTheAir InTheAir { get; } = new();

    /// <summary>A move that is under way notices the win itself. Otherwise the level closes as soon as nothing holds it.</summary>
    private IEnumerator<Wait> CloseIfWon()
    {
        while (!InputController.canInput && !askedOnce) yield return Wait.Frame;
        if (askedOnce || GameProcess.instance!.levelResultCalled || !AreObjectivesMet()) yield break;
        CloseBoardForWin(lockOrientation: true);
        StartClosingSequence();
    }
}
