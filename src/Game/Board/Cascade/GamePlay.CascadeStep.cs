using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens after every fall: objectives come up to date, objects that were hit or filled act, new matches are
/// cleared, and the board falls again or the move ends. What becomes ready for an earlier step waits for the next fall.
/// </summary>
public partial class GamePlay
{
    /// <summary>Matches are being resolved that no swap made.</summary>
    public bool isAutoMatchOn;

    /// <param name="finishMove">This step may end the move.</param>
    public IEnumerator<Wait> CheckMatchingAutoUpdatedBlocks(bool finishMove)
    {
        BeginCascadeStep();
        UpdateObjectiveTexts();
        yield return StartRoutine(LetColourGeneratorsAct());
        yield return StartRoutine(TurnRainbowGenerators());
        yield return StartRoutine(checkForPrincessObjectiveCompletion());
        UpdateOrders();
        CloseWhenComplete();
        FindReadyCollectors();
        yield return StartRoutine(CollectPineapples());
        yield return StartRoutine(CollectHiddenObjects());
        yield return StartRoutine(FireRocketSquares());
        yield return StartRoutine(BlastMines());
        yield return StartRoutine(CollectIngredients());
        yield return StartRoutine(CollectHoneyJars());
        yield return StartRoutine(CollectShapedHoneycombs());
        yield return StartRoutine(BreakJamSlices());
        yield return StartRoutine(CollectPretzelJars());
        yield return StartRoutine(OpenPartyPacks());
        yield return StartRoutine(OpenGiftBoxes());

        var search = BeginMatchSearch();
        yield return StartRoutine(MatchFallen(search, MatchPass.LongLines));
        yield return StartRoutine(ReleaseHoneyBees());
        yield return StartRoutine(MatchFallen(search, MatchPass.Crossings));
        yield return StartRoutine(MatchFallen(search, MatchPass.FoursAndSquares));
        yield return StartRoutine(MatchFallen(search, MatchPass.Rest));
        yield return StartRoutine(EndCascadeStep(finishMove));
    }

    private void BeginCascadeStep()
    {
        if (!finishMoveCalled)
        {
            isAutoMatchOn = true;
            InputController.instance.DisableInput();
        }

        ofStep.Restore();
        EnableGhostCandies();
    }
}
