/*
 * Makes counters out of pieces and rewards their removal. GenerateCounterCandy gives a piece its
 * colour, figure and number, then lists it in counterObjContainer. A hit reaches CountCounter
 * through CounterRow, which adds points and takes the piece off that list.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Counters go down with every move and burst when they are matched.</summary>
public partial class GamePlay
{
    private static Thing CounterRow => new(Swapped | InRuns | MatchedAfterSwap)
    {
        Hit = Clears((board, hit) => board.CountCounter(hit)),
    };

    public List<BlockManager> incrementedBlocks = [];
    public bool isCounterLaughed, isCounterCreatedObject, isCounterSplashDone;
    public List<SceneObject> counterObjContainer = [], counterObjContainerFromTop = [];
    public List<int> CounterObjCountList = [], CounterBigObjCountList = [];

    private const string CounterLook = "counterObject", BigCounterMark = "BigCounter";

    public void GenerateCounterCandy(SceneObject Candy, int candyNo, bool fromTop, bool isBigCounter)
    {
        Recolour(Candy, candyNo);
        var colour = Candy.Colour();
        var look = Dress(Candy, "GamePlay/" + (isBigCounter ? "counterBig_" : "counter_") + Digits(colour), CounterLook, new Vector3(0, -0.3f, -1));
        // The mark hangs on the piece and not on its figure, so a big counter is marked even if
        // the figure failed to load.
        if (isBigCounter) new SceneObject(BigCounterMark, Candy);
        // Ids run on from the first one by colour: colour 1 has the base id itself, colour 3 the
        // base plus 2.
        var id = (isBigCounter ? FromTopId.BigCounters : FromTopId.Counters) + colour - 1;
        var count = StartCount(fromTop ? id : null, CountFromLevel, isBigCounter ? CounterBigObjCountList : CounterObjCountList);
        // Only counters from the top whose id is in topCounterId go into this second list, while
        // counterObjContainer takes every counter made here.
        if (fromTop && topCounterId.Contains(id)) counterObjContainerFromTop.Add(Candy);
        ShowNumber(Candy, count, isBigCounter ? new Vector3(0.22f, -0.2f, -5) : new Vector3(0.22f, 0.2f, -5), 0.34f).OutlineColor =
            GameProcess.BadgeOutline(colour);
        // A counter can start at 1, so the figure gets its CounterAnim here already.
        if (count == "1" && look != null) look.GetOrAdd<CounterAnim>();
        Candy.SetKind(ObjectKind.Counter);
        counterObjContainer.Add(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("CakeDishSounds");
    }

    private IEnumerator<Wait> CountDownCounters()
    {
        yield break;
    }

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    public IEnumerator<Wait> CounterObjectDestroyAnimation()
    {
        yield break;
    }


    private void CountCounter(ObjectHit hit)
    {
        AddPoints(2500, hit.Cell);
        // Remove does nothing for a piece that isn't listed, but the points are added either way.
        counterObjContainer.Remove(hit.Candy);
    }
}
