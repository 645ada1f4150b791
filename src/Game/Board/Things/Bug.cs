using System.Numerics;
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

    private const int BadBug = 0, GoodBug = 1, SpiderBug = 2;

    /// <param name="type">0 a bad bug, 1 a good one, 2 a spider.</param>
    public void GenerateBug(SceneObject Candy, int type, bool fromEgg)
    {
        Remember(Candy, "type", type);
        Remember(Candy, "moveCounter", 0);
        Remember(Candy, "damage", 0);
        Remember(Candy, "counter", type switch { BadBug => negBugInterval, GoodBug => posBugInterval, _ => 0 });
        switch (type)
        {
            case BadBug:
                HatchBadBug(Dress(Candy, "Popups/Devil", "Devil", new Vector3(0, 0, -2)));
                Candy.Name += ",bugN";
                break;
            case GoodBug:
                HatchGoodBug(Dress(Candy, "GamePlay/GamePlay/objects/Positve_area/Positive_bug", "Angle", new Vector3(0, 0, -2)), fromEgg);
                Candy.Name += ",bugP";
                break;
            case SpiderBug:
                Dress(Candy, "GamePlay/SpiderObject", "SpiderObject", new Vector3(0, 0, -1.01f));
                Candy.Name += ",spider";
                spiderContainer.Add(Candy);
                break;
        }

        Candy.SetKind(ObjectKind.Bug);
        bugContainer.Add(Candy);
    }

    private static void HatchBadBug(SceneObject? look)
    {
        if (look == null) return;
        foreach (var part in (string[])["negative bug animation", "devil egg break"]) look.ShowPart(part, true);
        foreach (var part in (string[])["egg", "body/eggshell", "body/UpperPart"]) look.ShowPart(part, false);
    }

    private void HatchGoodBug(SceneObject? look, bool fromEgg)
    {
        if (look == null) return;
        if (fromEgg) look.ShowPart("angel egg break", true);
        else look.RemovePart("angel egg break");
        if (posBugInterval == 1) StartRoutine(wakeUp(GoodBug, look));
    }

    public IEnumerator<Wait> wakeUp(int id, SceneObject g)
    {
        yield return Wait.Seconds(0.5f);
        if (id == GoodBug) Trigger(g, "parent", "wakeup");
        else Trigger(g, "negative bug animation", "ReadytoFly");
    }

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    public void GenerateEgg(SceneObject Candy, int type)
    {
        var isGood = type != BadBug;
        Remember(Candy, "type", isGood ? GoodBug : BadBug);
        Remember(Candy, "damage", 0);
        var look = isGood ? "Angle" : "Devil";
        ShowOwnPicture(Candy, false);
        AddPart(Candy, "Popups/" + look, look, Vector3.Zero);
        Candy.Name += isGood ? ",eggP" : ",eggN";
        Candy.SetKind(ObjectKind.Egg);
        eggContainer.Add(Candy);
    }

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
