using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The last objective can be met between two moves: by the clock, or by something that lands after its move.</summary>
public partial class GamePlay
{
    /// <summary>What an ingredient on its way to its row is called.</summary>
    public const string FlyingIngredient = "ingredient";

    /// <summary>A move that is under way notices the win itself. Otherwise the level closes as soon as nothing holds it.</summary>
    private IEnumerator<Wait> CloseIfWon()
    {
        while (!InputController.canInput && !askedOnce) yield return Wait.Frame;
        if (askedOnce || GameProcess.instance!.levelResultCalled || !AreObjectivesMet()) yield break;
        CloseBoardForWin(lockOrientation: true);
        StartClosingSequence();
    }

    /// <summary>Ingredients count when they land, so the last move is not lost before.</summary>
    private IEnumerator<Wait> AwaitIngredients()
    {
        while (IsOpen(Objective.Ingredients) && Object.Find(FlyingIngredient) != null) yield return Wait.Frame;
    }
}
