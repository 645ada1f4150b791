using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A lock takes a number of <see cref="LockKeys"/> of its colour. When it needs no more it opens, and becomes a sweet
/// that is cleared at once.
/// </summary>
/// <remarks>
/// A lock has two numbers. The hidden <see cref="NeedPart"/> falls as soon as a key is cleared for it. The one that
/// players see falls when the key has flown there (<see cref="LockKeyFlights"/>).
/// </remarks>
public sealed class Locks : BoardThing
{
    internal const string FigureName = "LockObj",
        Sounds = "Lock-KeySounds";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForLock = 2000;

    private LockKeyFlights Flights => field ??= Create<LockKeyFlights>();

    /// <summary>
    /// What the level says of the locks that have not been made yet: how many keys each of them takes.
    /// </summary>
    private readonly List<int> lockKeyCounts = [];

    public readonly List<SceneObject> LocksOnBoard = [];

    /// <summary>Locks that need no more keys. They open with the next fall.</summary>
    private readonly List<SceneObject> locksToOpen = [];

    private readonly OrderTally openedLocks = new();

    /// <param name="keys">How many it takes; null for as many as the level lists.</param>
    public void Make(SceneObject piece, int colour, int? keys = null)
    {
        Recolour(piece, colour);
        ReplacePicture(
            piece,
            "GamePlay/lockObj" + FormatNumber(piece.Colour()),
            FigureName,
            new Vector3(0, 0.29f, -0.1f)
        );
        var count = keys ?? StartCount(fromTopId: null, lockKeyCounts);
        var number = AddPart(piece, "GamePlay/TextMeshProContainerLock", CountPart, CountCorner with { Z = -0.15f });
        if (number != null)
            number.Require<TextView>().Text = FormatNumber(count);
        piece.AddHiddenNumber(NeedPart, count);
        piece.SetKind(PieceKind.Lock);
        LocksOnBoard.Add(piece);
        if (count == 0)
            locksToOpen.Add(piece);
        LoadSoundSet(Sounds);
    }

    // ---- Keys ----

    /// <summary>The lock for a key: of its colour, the one that needs the fewest. Null if there is none.</summary>
    internal SceneObject? FindLockFor(SceneObject key) =>
        LocksOnBoard
            .Where(one => one != null && one.Colour() == key.Colour() && one.GetNumber(NeedPart) > 0)
            .MinBy(one => one.GetNumber(NeedPart));

    /// <summary>A key has been cleared for the lock, which needs one fewer.</summary>
    /// <param name="flyingCopy">What is seen of the key; null if nothing flies.</param>
    internal void UseKey(SceneObject target, SceneObject? flyingCopy = null)
    {
        if (flyingCopy != null)
            Flights.Send(flyingCopy, target);
        var left = (target.GetNumber(NeedPart) ?? 1) - 1;
        target.SetNumber(NeedPart, left);
        if (left == 0)
            locksToOpen.AddOnce(target);
    }

    // ---- Opening ----

    internal bool HasReadyLocks => locksToOpen.Count > 0;

    /// <summary>Once all keys have landed, locks that need no more become sweets and are cleared.</summary>
    internal IEnumerator<Wait> Open()
    {
        yield return StartRoutine(Flights.WaitUntilLanded());
        foreach (var opened in ReadyThings.Take(locksToOpen))
        {
            // It has had all its keys, and so it counts, whatever has become of it meanwhile.
            openedLocks.Count++;
            LocksOnBoard.Remove(opened);
            // A lock that was cleared in another way has no cell any more.
            if (opened == null || FindCell(opened) is not { } cell)
                continue;
            AddPoints(PointsForLock);
            TurnIntoSweet(opened);
            yield return StartRoutine(Board.HitPiece(cell));
            if (!cell.IsPlayable)
                continue;
            QueueMatchCheck(cell);
            QueueFall(cell);
        }
    }

    private void TurnIntoSweet(SceneObject opened)
    {
        var picture = opened.Get<BoardSprite>();
        if (picture != null)
            picture.SetSprite(opened.PlainName());
        opened.SetKind(PieceKind.Sweet);
        var burst = "lock" + FormatNumber(opened.Colour());
        ParticleSpawner.ParticlePool.Spawn(burst, Object, opened.Position - Vector3.UnitZ);
        PlaySound(GetSound(Sounds, "bag_break"));
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(
            HammerProof
                | NeverFalls
                | BlocksIceBags
                | Shields
                | NeverSpecial
                | BlocksFrogs
                | BlocksStones
                | BlocksJellyMonsters
        )
        {
            Forms =
            [
                new(LevelId.Locks, "lockObj{c}", at => at.Board.Locks.Make(at.Piece, at.Colour))
                {
                    HasColours = true,
                    FixesColour = true,
                    Counts = new("LockCounter", board => board.Locks.lockKeyCounts),
                },
            ],
            Orders =
            [
                new(OrderId.Lock, "objLock", board => board.Locks.openedLocks)
                {
                    FormId = LevelId.Locks,
                    CountPlaced = level => level.CountThings(LevelId.Locks),
                },
            ],
        };
}
