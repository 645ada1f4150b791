using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Pretzels, and the jars that collect them.</summary>
public sealed class PretzelJars : ThingOnBoard
{
    /// <summary>Of the same kind as honey jars.</summary>
    internal static Form JarForm => new(LevelId.PretzelJar, "pretzelJar", at => at.Board.PretzelJars.MakeJar(at.Piece, at.IsFromTop, CountFromLevel, true))
    {
        Counts = new("JarCounter", board => ref board.PretzelJars.pretzelJarNeeds),
        FromTop = [FromTopKind.One(FromTopId.PretzelJar)],
    };

    internal static ThingRules Row => new(Sweet | Taken | Counted)
    {
        Hit = Clears((_, _) => { }),
        Forms =
        [
            new(LevelId.Pretzel, "pretzel", at => at.Board.PretzelJars.MakePretzel(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Often(FromTopId.Pretzel),
                    FromTopKind.Often(FromTopId.PretzelByMatches) with
                    {
                        ByMatches = new(board => ref board.PretzelJars.MatchesUntilPretzel, board => ref board.PretzelJars.isPretzelDue),
                    },
                ],
            },
        ],
        Orders =
        [
            new(OrderId.PretzelJar, "pretzelJar", board => ref board.PretzelJars.PretzelJarCount, board => ref board.PretzelJars.pretzelJarText)
            {
                Asks = LevelId.PretzelJar,
                RocketsSeek = PieceKind.Pretzel,
            },
        ],
    };

    internal const string Glass = "pretzelJar/jar-1";

    /// <summary>The picture begins at its foot.</summary>
    private static readonly Vector3 PretzelPlace = new(0, -0.25f, 0);

    /// <summary>How many pretzels each jar takes.</summary>
    private List<int> pretzelJarNeeds = [];

    /// <summary>Matches of one move after which a pretzel comes from the top.</summary>
    public int MatchesUntilPretzel;

    private bool isPretzelDue;

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<SceneObject> PretzelJarsOnBoard = [], FullPretzelJars = [];

    /// <summary>Collected in this step.</summary>
    [PerStep]
    private readonly List<SceneObject> collectedPretzelJars = [];

    [PerStep]
    private bool isPretzelHeard;

    public int PretzelJarCount;
    private TextView? pretzelJarText;

    private void MakePretzel(SceneObject piece)
    {
        Dress(piece, "GamePlay/pretzel", "pretzel", PretzelPlace);
        piece.Name = NameOfFirstColour(",pretzel");
        piece.SetKind(PieceKind.Pretzel);
        SetBadgeOutline(piece);
        ResetPieceScale(piece);
    }

    private void MakeJar(SceneObject piece, bool fromTop, string counter, bool collects)
    {
        var jar = Dress(piece, "GamePlay/pretzelJar", "pretzelJar", new Vector3(0, -0.42f, 0));
        var count = StartCount(fromTop ? FromTopId.PretzelJar : null, counter, pretzelJarNeeds);
        if (jar != null) Goals.ShowRemaining(jar.Require("jar-1"), count, -0.2f);
        Remember(piece, Need, count);
        Remember(piece, Total, count);
        piece.SetKind(PieceKind.CollectorJar);
        if (collects) PretzelJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    internal static bool IsOne(SceneObject jar) => jar.Find("pretzelJar") != null;

    internal void Register(SceneObject jar) => PretzelJarsOnBoard.AddOnce(jar);

    internal void Unregister(SceneObject jar) => PretzelJarsOnBoard.Remove(jar);

    internal void NoteFull(SceneObject jar) => FullPretzelJars.AddOnce(jar);

    internal void Feed(SceneObject pretzel)
    {
        if (PretzelJarsOnBoard.Count == 0 || collectedPretzelJars.Contains(pretzel)) return;
        var units = Sweets.UnitsOf(pretzel);
        if (units > 1) AddPoints(400);
        Serve(Needing(PretzelJarsOnBoard, _ => true), units, (jar, left, needs) =>
        {
            SendPretzel(pretzel, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            // As the last pretzel lands.
            Destroy(jar.Find(Glass + "/" + Number), Board.Collectors.Delay + 0.45f);
            FullPretzelJars.AddOnce(jar);
        });
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units)
    {
        var cap = jar.Find(Glass + "/jar-cap");
        if (cap != null && cap.Get<StateAnimator>() is var lid && lid != null) lid.SetBool("Honey_Jar_Up", true);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel) return;
        pretzel.Position = from.ToWorld(PretzelPlace) with { Z = FlightDepth };
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: from.Position with { Z = FlightDepth + 0.05f });
        if (!isPretzelHeard)
        {
            isPretzelHeard = true;
            StartClip(BoardClips.Instance.PretzelJarOpen);
            StartClip(BoardClips.Instance.PretzelDestroy);
        }

        SendInto(pretzel, jar.Position with { Z = FlightDepth }, 0.7f, Board.Collectors.Delay + 0.5f, 0,
            () => LandInJar(new FlightArrival(pretzel, jar, null, units)));
        Board.Collectors.DelayNext(0.05f);
    }

    private void LandInJar(FlightArrival arrival)
    {
        Destroy(arrival.FlyingCopy);
        StartClip(BoardClips.Instance.PretzelIntoJar);
        var jar = arrival.Target == null ? null : arrival.Target.Find(Glass);
        if (jar == null) return;
        if (Board.Collectors.NoteSplash(arrival.Target!))
        {
            var (glass, full) = (jar.Get<BoardSprite>(), jar.Find("jarFill"));
            if (glass != null && full != null && glass.Sprite == "jar-2") glass.Sprite = full.Require<SpriteView>().Sprite;
            ParticleSpawner.ParticlePool.Spawn("pretzel_jar_in", position: arrival.Target!.Position - new Vector3(0, 0, 0.05f));
        }

        Trigger(arrival.Target, Glass, "HoneyJumpIn");
        Board.Collectors.CountArrival(jar.TextOf(Number), arrival.Count);
    }

    internal void FindReady() => NoteReady(PretzelJarsOnBoard, FullPretzelJars, IsFull);

    private static bool IsFull(SceneObject jar)
    {
        var glass = jar.Find(Glass);
        return glass != null && (glass.Find(Number) == null || jar.CountOf(Need) == 0);
    }

    internal IEnumerator<Wait> Collect()
    {
        if (FullPretzelJars.Count == 0) yield break;
        List<Cell> emptied = [];
        foreach (var jar in FullPretzelJars.ToList())
        {
            PretzelJarsOnBoard.Remove(jar);
            if (jar == null || FindCell(jar) is not { } cell) continue;
            collectedPretzelJars.Add(jar);
            PretzelJarCount++;
            AddPoints(2500);
            yield return Wait.Seconds(0.5f);
            SendFullJar(cell);
            if (jar == null) continue;
            foreach (var part in (string[])["pretzelJar", "CandyBasicParticle"]) jar.RemovePart(part);
            jar.SetKind(PieceKind.Sweet);
            emptied.Add(cell);
        }

        HitAndQueue(emptied);
        yield return StartRoutine(ClearQueuedCells());
        FullPretzelJars.Clear();
    }

    private void SendFullJar(Cell cell)
    {
        if (SendSmall(cell, OrderId.PretzelJar, "jarCollect", 1, CollectJar, below: 0, alwaysFlies: true) is not { } flying) return;
        GrowInFlight(flying);
        var sounds = BoardClips.Instance;
        StartClip(sounds.IceBagCountUpdate);
        StartClip(sounds.IceBagGiftDone);
        StartClip(sounds.IceBagCollect, 0.2f);
    }

    /// <summary>A full jar counts when it arrives.</summary>
    public void CollectJar(FlightArrival arrival)
    {
        if (IsOpen(Objective.Orders))
        {
            List<int> finished = [];
            for (var row = 0; row < Board.Goals.Orders.Count; row++)
                if (Board.Goals.Orders[row] == OrderId.PretzelJar) Board.Goals.UpdateOrderStatus(row, PretzelJarCount, pretzelJarText, finished, true);
            if (finished.Count > 0) Board.Goals.RemoveOrders(finished);
        }

        EndFlight(arrival, GoalFlights.IconHit);
    }
}
