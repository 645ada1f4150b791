using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Pretzels, and the jars that collect them.</summary>
public sealed class PretzelJars : ThingOnBoard
{
    /// <summary>Of the same kind as honey jars.</summary>
    internal static Form JarForm => new(LevelId.PretzelJar, "pretzelJar", at => at.Board.PretzelJars.GenerateJar(at.Candy, at.IsFromTop, CountFromLevel, true))
    {
        Counts = new("JarCounter", board => ref board.PretzelJars.JarCountList),
        FromTop = [FromTopKind.One(FromTopId.PretzelJar)],
    };

    internal static Thing Row => new(Sweet | Taken | Counted)
    {
        Hit = Clears((_, _) => { }),
        Forms =
        [
            new(LevelId.Pretzel, "pretzel", at => at.Board.PretzelJars.GeneratePretzel(at.Candy))
            {
                FromTop =
                [
                    FromTopKind.Often(FromTopId.Pretzel),
                    FromTopKind.Often(FromTopId.PretzelByMatches) with
                    {
                        ByMatches = new(board => ref board.PretzelJars.pretzelAutoMatchCount, board => ref board.PretzelJars.isPretzelAdded),
                    },
                ],
            },
        ],
        Orders =
        [
            new(OrderId.PretzelJar, "pretzelJar", board => ref board.PretzelJars.jarCounter, board => ref board.PretzelJars.jarObjTxt)
            {
                Asks = LevelId.PretzelJar,
                RocketsSeek = ObjectKind.Pretzel,
            },
        ],
    };

    internal const string Glass = "pretzelJar/jar-1";

    /// <summary>The picture begins at its foot.</summary>
    private static readonly Vector3 PretzelPlace = new(0, -0.25f, 0);

    /// <summary>How many pretzels each jar takes.</summary>
    private List<int> JarCountList = [];

    /// <summary>Matches of one move after which a pretzel comes from the top.</summary>
    public int pretzelAutoMatchCount;

    private bool isPretzelAdded;

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<SceneObject> jarContainer = [], destroyJar = [];

    /// <summary>Collected in this step.</summary>
    [PerStep]
    private readonly List<SceneObject> completedJar = [];

    [PerStep]
    private bool pretzelDestroyDone;

    public int jarCounter;
    private TextView? jarObjTxt;

    private void GeneratePretzel(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/pretzel", "pretzel", PretzelPlace);
        Candy.Name = NameOfFirstColour(",pretzel");
        Candy.SetKind(ObjectKind.Pretzel);
        SetBadgeOutline(Candy);
        setCandyScale(Candy);
    }

    private void GenerateJar(SceneObject Candy, bool fromTop, string counter, bool addInContainer)
    {
        var jar = Dress(Candy, "GamePlay/pretzelJar", "pretzelJar", new Vector3(0, -0.42f, 0));
        var count = StartCount(fromTop ? FromTopId.PretzelJar : null, counter, JarCountList);
        if (jar != null) Goals.ShowRemaining(jar.Require("jar-1"), count, -0.2f);
        Remember(Candy, Need, count);
        Remember(Candy, Total, count);
        Candy.SetKind(ObjectKind.CollectorJar);
        if (addInContainer) jarContainer.Add(Candy);
        setCandyScale(Candy);
    }

    internal static bool IsOne(SceneObject jar) => jar.Find("pretzelJar") != null;

    internal void Register(SceneObject jar) => jarContainer.AddOnce(jar);

    internal void Unregister(SceneObject jar) => jarContainer.Remove(jar);

    internal void NoteFull(SceneObject jar) => destroyJar.AddOnce(jar);

    internal void Feed(SceneObject pretzel)
    {
        if (jarContainer.Count == 0 || completedJar.Contains(pretzel)) return;
        var units = Sweets.UnitsOf(pretzel);
        if (units > 1) AddPoints(400);
        Serve(Needing(jarContainer, _ => true), units, (jar, left, needs) =>
        {
            SendPretzel(pretzel, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            // As the last pretzel lands.
            Destroy(jar.Find(Glass + "/" + Number), Board.delayForMixer + 0.45f);
            destroyJar.AddOnce(jar);
        });
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units)
    {
        var cap = jar.Find(Glass + "/jar-cap");
        if (cap != null && cap.Get<StateAnimator>() is var lid && lid != null) lid.SetBool("Honey_Jar_Up", true);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel) return;
        pretzel.Position = from.ToWorld(PretzelPlace) with { Z = FlightDepth };
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: from.Position with { Z = FlightDepth + 0.05f });
        if (!pretzelDestroyDone)
        {
            pretzelDestroyDone = true;
            StartClip(GamePlaySounds.instance.pretzelJarOpen);
            StartClip(GamePlaySounds.instance.pretzelDestroy);
        }

        SendInto(pretzel, jar.Position with { Z = FlightDepth }, 0.7f, Board.delayForMixer + 0.5f, 0,
            () => destroyPretzelForJar(new collectCandyComplete(pretzel, jar, null, units)));
        Board.delayForMixer += 0.05f;
    }

    private void destroyPretzelForJar(collectCandyComplete ccc)
    {
        Destroy(ccc.candySmall);
        StartClip(GamePlaySounds.instance.pretzelGoInJar);
        var jar = ccc.targetObj == null ? null : ccc.targetObj.Find(Glass);
        if (jar == null) return;
        if (Board.IsFirstSplash(ccc.targetObj!))
        {
            var (glass, full) = (jar.Get<sp2dSprite>(), jar.Find("jarFill"));
            if (glass != null && full != null && glass.Sprite == "jar-2") glass.Sprite = full.Require<SpriteView>().Sprite;
            ParticleSpawner.ParticlePool.Spawn("pretzel_jar_in", position: ccc.targetObj!.Position - new Vector3(0, 0, 0.05f));
        }

        Trigger(ccc.targetObj, Glass, "HoneyJumpIn");
        Board.CountArrival(jar.TextOf(Number), ccc.countToReduce);
    }

    internal void FindReady() => NoteReady(jarContainer, destroyJar, IsFull);

    private static bool IsFull(SceneObject jar)
    {
        var glass = jar.Find(Glass);
        return glass != null && (glass.Find(Number) == null || jar.CountOf(Need) == 0);
    }

    internal IEnumerator<Wait> Collect()
    {
        if (destroyJar.Count == 0) yield break;
        List<BlockManager> emptied = [];
        foreach (var jar in destroyJar.ToList())
        {
            jarContainer.Remove(jar);
            if (jar == null || returnBlockForCandy(jar) is not { } cell) continue;
            completedJar.Add(jar);
            jarCounter++;
            AddPoints(2500, cell);
            yield return Wait.Seconds(0.5f);
            SendFullJar(cell);
            if (jar == null) continue;
            foreach (var part in (string[])["pretzelJar", "CandyBasicParticle"]) jar.RemovePart(part);
            jar.SetKind(ObjectKind.Candy);
            emptied.Add(cell);
        }

        addToMatchedBlock(emptied);
        yield return StartRoutine(UpdateMatchBlocks());
        destroyJar.Clear();
    }

    private void SendFullJar(BlockManager cell)
    {
        if (SendSmall(cell, OrderId.PretzelJar, "jarCollect", 1, destroyCollectJar, below: 0, alwaysFlies: true) is not { } flying) return;
        GrowInFlight(flying);
        var sounds = GamePlaySounds.instance;
        StartClip(sounds.iceBagCountUpdate);
        StartClip(sounds.iceBagProcessDone);
        StartClip(sounds.iceBagCollect, 0.2f);
    }

    /// <summary>A full jar counts when it arrives.</summary>
    public void destroyCollectJar(collectCandyComplete ccc)
    {
        if (IsOpen(Objective.Orders))
        {
            List<int> finished = [];
            for (var row = 0; row < Board.Goals.Orders.Count; row++)
                if (Board.Goals.Orders[row] == OrderId.PretzelJar) Board.Goals.UpdateOrderStatus(row, jarCounter, jarObjTxt, finished, true);
            if (finished.Count > 0) Board.Goals.RemoveOrders(finished);
        }

        EndFlight(ccc, GoalFlights.IconHit);
    }
}
