using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Good and bad bugs, and the eggs they hatch from. Spiders are of the same kind and have a file of their own.</summary>
public partial class GamePlay
{
    private static Thing BugRow => new(TakenByBlasts | Stays | HoldsIceBags | HitOnItsCell | HitAcrossStick)
    {
        HitAnywhere = AtOnce((board, hit) => board.case18(hit.Cell, hit.Candy, 0)),
    };

    private static Thing EggRow => new(Swapped | MatchedAfterSwap | PlainForBlasts | TakenByBlasts | HitOnItsCell
        | HitAcrossStick | RocketObstacle)
    {
        HitAnywhere = AtOnce((board, hit) => board.case19(hit.Cell, hit.Candy)),
    };

    private IEnumerator<Wait> MoveBugs()
    {
        const int all = -1, good = 1, bad = 0;
        if (posBugInterval == 0 && negBugInterval == 0) yield break;
        var which = posBugInterval == 0 ? bad : negBugInterval == 0 ? good : all;
        yield return StartRoutine(MoveBug(which));
        MoveBugWings(which);
    }

    public bool angelMoveSoundPlayed, devilMoveSoundPlayed;
    public List<SceneObject> affectedEggInThisMove = [], eggContainer = [], bugContainer = [], bugsNotToReset = [];
    public int bugPosCounter, bugNegCounter;
    public TextView? bugPosTxt;

    /// <summary>Moves between two of the good and the bad ones.</summary>
    public int posBugInterval, negBugInterval;

    /// <param name="type">0 a bad bug, 1 a good one, 2 a spider.</param>
    public void GenerateBug(SceneObject Candy, int type, bool fromEgg) => NotMadeYet();

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    public void GenerateEgg(SceneObject Candy, int type) => NotMadeYet();

    public void case18(BlockManager b, SceneObject _Candy, int dir) => ClearUnhandled(b);

    public void case19(BlockManager b, SceneObject _Candy) => ClearUnhandled(b);

    private IEnumerator<Wait> resetBugBulb(int type, SceneObject bug)
    {
        yield break;
    }

    /// <param name="mode">1 good bugs, 0 bad ones, -1 all.</param>
    private IEnumerator<Wait> MoveBug(int mode)
    {
        yield break;
    }

    private void MoveBugWings(int mode)
    {
    }

    private void ResetBugs()
    {
        foreach (var bug in bugContainer)
        {
            if (bug == null || bugsNotToReset.Contains(bug) || bug.CountOf("damage") is not { } damage) continue;
            if (damage != 0) StartRoutine(resetBugBulb(bug.CountOf("type") ?? 0, bug));
            bug.SetCount("damage", 0);
        }

        bugsNotToReset.Clear();
    }
}
