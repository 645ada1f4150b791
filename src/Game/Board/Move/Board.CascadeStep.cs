using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens after every fall: goals come up to date, things that were hit or filled act, and new matches are
/// cleared. Then the board falls again, or the move ends.
/// </summary>
/// <remarks>
/// The order is a rule of the game, which levels are made for: what becomes ready after its line here waits for the
/// next fall.
/// </remarks>
public partial class Board
{
    /// <param name="finishMove">This step may end the move.</param>
    public IEnumerator<Wait> ResolveCascadeStep(bool finishMove)
    {
        StartCascadeStep();
        GoalProgress.CloseObjectives();
        yield return StartRoutine(ColourGenerators.SprayInFirstStep());
        yield return StartRoutine(RainbowGenerators.TurnIntoBombs());
        yield return StartRoutine(FreedThings.Collect());
        GoalProgress.CloseOrders();
        Winning.DeclareInCascade();

        yield return StartRoutine(RunReadyThings());
        yield return StartRoutine(ResolveFallenMatches());
        yield return StartRoutine(EndCascadeStep(finishMove));
    }

    private void StartCascadeStep()
    {
        if (!Turn.IsFinished)
        {
            Cascade.Begin();
            InputController.Instance.DisableInput();
        }

        fieldsOfStep.Reset();
        Sweets.ShowPlainSweets();
    }

    /// <summary>Things that are full, free or broken leave the board, or go off.</summary>
    private IEnumerator<Wait> RunReadyThings()
    {
        FindReadyThings();
        yield return StartRoutine(Pineapples.Collect());
        yield return StartRoutine(HiddenObjects.Collect());
        yield return StartRoutine(RocketSquares.Fire());
        yield return StartRoutine(Mines.Blast());
        yield return StartRoutine(IngredientFlights.Collect());
        yield return StartRoutine(HoneyJars.Collect());
        yield return StartRoutine(Honeycombs.Collect());
        yield return StartRoutine(JamSlices.Break());
        yield return StartRoutine(PretzelJars.Collect());
        yield return StartRoutine(PartyPacks.Open());
        yield return StartRoutine(GiftBoxes.Open());
    }

    /// <summary>
    /// Only a look at the board tells whether these are ready. The others were noted as they became ready.
    /// </summary>
    private void FindReadyThings()
    {
        HoneyJars.QueueReady();
        Honeycombs.QueueReady();
        JamSlices.QueueReady();
        IngredientFlights.QueueReady();
        Pineapples.QueueReady();
    }

    /// <summary>Bees throw at any sweets. So they wait until the longest lines have become specials.</summary>
    private IEnumerator<Wait> ResolveFallenMatches()
    {
        var matches = new FallenMatches(this);
        yield return StartRoutine(matches.ResolvePass(MatchPass.FivesAndMore));
        yield return StartRoutine(HoneyBees.Release());
        yield return StartRoutine(matches.ResolvePass(MatchPass.Crossings));
        yield return StartRoutine(matches.ResolvePass(MatchPass.FoursAndSquares));
        yield return StartRoutine(matches.ResolvePass(MatchPass.Rest));
    }
}
