using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Pretzels are matched like sweets, and fly into the pretzel jar that needs the fewest. A full jar flies to its goal.
/// </summary>
public sealed class PretzelJars : ThingOnBoard
{
    /// <summary>Pretzel jars are of the same kind as honey jars, whose row has this form.</summary>
    internal static ThingForm JarForm => new(LevelId.PretzelJar, "pretzelJar", at => at.Board.PretzelJars.MakeJar(at.Piece, at.IsFromTop))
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
                        ByMatches = new(board => ref board.PretzelJars.matchesUntilPretzel, board => ref board.PretzelJars.isPretzelDue),
                    },
                ],
            },
        ],
        Orders =
        [
            new(OrderId.PretzelJar, "pretzelJar", board => ref board.PretzelJars.filledPretzelJars, board => ref board.PretzelJars.pretzelJarText)
            {
                Asks = LevelId.PretzelJar,
                RocketsSeek = PieceKind.Pretzel,
            },
        ],
    };

    /// <summary>The figure of a jar, and its glass, which carries the number.</summary>
    private const string JarLook = "pretzelJar";

    internal const string Glass = JarLook + "/jar-1";

    /// <summary>The figure of a pretzel stands on its foot, which is in the lower half of the cell.</summary>
    private static readonly Vector3 PretzelPlace = new(0, -0.25f, 0);

    /// <summary>
    /// What the level says of the jars that have not been made yet: how many pretzels each of them takes.
    /// </summary>
    private List<int> pretzelJarNeeds = [];

    /// <summary>
    /// Matches in one move after which a pretzel comes from the top; 0 is never. <see cref="FromTop"/> reads and counts
    /// them.
    /// </summary>
    private int matchesUntilPretzel;

    private bool isPretzelDue;

    public readonly List<SceneObject> PretzelJarsOnBoard = [];

    /// <summary>Jars that need no more pretzels. They leave with the next step.</summary>
    private readonly List<SceneObject> fullPretzelJars = [];

    /// <summary>Of several pretzels that set out in a step, only the first one is heard.</summary>
    [PerStep]
    private bool isPretzelHeard;

    private int filledPretzelJars;
    private TextView? pretzelJarText;

    private void MakePretzel(SceneObject piece)
    {
        Dress(piece, "GamePlay/pretzel", "pretzel", PretzelPlace);
        piece.Name = NameOfFirstColour(",pretzel");
        piece.SetKind(PieceKind.Pretzel);
        SetBadgeOutline(piece);
        ResetPieceScale(piece);
    }

    private void MakeJar(SceneObject piece, bool fromTop)
    {
        var jar = Dress(piece, "GamePlay/pretzelJar", JarLook, new Vector3(0, -0.42f, 0));
        var count = StartCount(fromTop ? FromTopId.PretzelJar : null, CountFromLevel, pretzelJarNeeds);
        if (jar != null)
            ShowCountOn(jar.Require("jar-1"), count, -0.2f);
        Remember(piece, Need, count);
        Remember(piece, Total, count);
        piece.SetKind(PieceKind.CollectorJar);
        PretzelJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>Honey jars are of the same kind, but have another figure.</summary>
    internal static bool IsPretzelJar(SceneObject jar) => jar.Find(JarLook) != null;

    /// <summary>The jar collects: it stands free.</summary>
    internal void Register(SceneObject jar) => PretzelJarsOnBoard.AddOnce(jar);

    /// <summary>The jar collects no more: snow covers it, or it has gone.</summary>
    internal void Unregister(SceneObject jar) => PretzelJarsOnBoard.Remove(jar);

    internal void NoteFull(SceneObject jar) => fullPretzelJars.AddOnce(jar);

    /// <summary>A pretzel has been cleared.</summary>
    internal void Feed(SceneObject pretzel)
    {
        if (PretzelJarsOnBoard.Count == 0)
            return;
        var units = Sweets.UnitsOf(pretzel);
        if (units > 1)
            AddPoints(400);
        Serve(Needing(PretzelJarsOnBoard, _ => true), units, (jar, left, needs) =>
        {
            SendPretzel(pretzel, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0)
                return;
            // The number goes as the last pretzel lands.
            Destroy(jar.Find(Glass + "/" + Number), Board.Collectors.Delay + 0.45f);
            fullPretzelJars.AddOnce(jar);
        });
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units)
    {
        var cap = jar.Find(Glass + "/jar-cap");
        if (cap != null && cap.Get<StateAnimator>() is var lid && lid != null)
            lid.SetBool("Honey_Jar_Up", true);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel)
            return;
        pretzel.Position = from.ToWorld(PretzelPlace) with { Z = FlightDepth };
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: from.Position with { Z = FlightDepth + 0.05f });
        if (!isPretzelHeard)
        {
            isPretzelHeard = true;
            StartClip(BoardClips.Instance.PretzelJarOpen);
            StartClip(BoardClips.Instance.PretzelDestroy);
        }

        SendInto(pretzel, jar.Position with { Z = FlightDepth }, 0.7f, Board.Collectors.Delay + 0.5f, 0, () =>
            LandInJar(new FlightArrival(pretzel, jar, units))
        );
        Board.Collectors.DelayNext(0.05f);
    }

    /// <param name="arrival">Its target is the jar, its count the pretzels that have come.</param>
    private void LandInJar(FlightArrival arrival)
    {
        Destroy(arrival.FlyingCopy);
        StartClip(BoardClips.Instance.PretzelIntoJar);
        var jar = arrival.Target == null ? null : arrival.Target.Find(Glass);
        if (jar == null)
            return;
        if (Board.Collectors.AddSplash(arrival.Target!))
        {
            ShowFilled(jar);
            ParticleSpawner.ParticlePool.Spawn(
                "pretzel_jar_in",
                position: arrival.Target!.Position - new Vector3(0, 0, 0.05f)
            );
        }

        Trigger(arrival.Target, Glass, "HoneyJumpIn");
        Board.Collectors.CountArrival(jar.TextOf(Number), arrival.Count);
    }

    /// <summary>
    /// An empty jar has the picture "jar-2". After the first pretzel it shows the one of its part "jarFill".
    /// </summary>
    private static void ShowFilled(SceneObject glass)
    {
        var (picture, filled) = (glass.Get<BoardSprite>(), glass.Find("jarFill"));
        if (picture != null && filled != null && picture.Sprite == "jar-2")
            picture.Sprite = filled.Require<SpriteView>().Sprite;
    }

    internal void FindReady() => NoteReady(PretzelJarsOnBoard, fullPretzelJars, IsFull);

    private static bool IsFull(SceneObject jar)
    {
        var glass = jar.Find(Glass);
        return glass != null && (glass.Find(Number) == null || jar.CountOf(Need) == 0);
    }

    /// <summary>Full jars fly to their goal, one after the other. The sweets in their place are cleared.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (fullPretzelJars.Count == 0)
            yield break;
        List<Cell> emptied = [];
        foreach (var jar in fullPretzelJars.ToList())
        {
            PretzelJarsOnBoard.Remove(jar);
            if (jar == null || FindCell(jar) is not { } cell)
                continue;
            filledPretzelJars++;
            AddPoints(2500);
            yield return Wait.Seconds(0.5f);
            SendFullJar(cell);
            if (jar == null)
                continue;
            foreach (var part in (string[])[JarLook, CellMaker.Splash])
                jar.RemovePart(part);
            jar.SetKind(PieceKind.Sweet);
            emptied.Add(cell);
        }

        HitAndQueue(emptied);
        yield return StartRoutine(ClearQueuedCells());
        fullPretzelJars.Clear();
    }

    private void SendFullJar(Cell cell)
    {
        var flying = SendSmall(cell, OrderId.PretzelJar, "jarCollect", 1, CollectJar, below: 0, alwaysFlies: true);
        if (flying == null)
            return;
        GrowInFlight(flying);
        var sounds = BoardClips.Instance;
        StartClip(sounds.IceBagCountUpdate);
        StartClip(sounds.IceBagGiftDone);
        StartClip(sounds.IceBagCollect, 0.2f);
    }

    /// <summary>A full jar has arrived at its goal. It may finish the order.</summary>
    public void CollectJar(FlightArrival arrival)
    {
        Board.Goals.UpdateOrdersOf(OrderId.PretzelJar);
        EndFlight(arrival, GoalFlights.IconHit);
    }
}
