using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Keys are matched like sweets. Each cleared key flies to a lock of its colour. A lock whose number has reached zero
/// opens, and becomes a sweet that is cleared at once.
/// </summary>
public sealed class KeysAndLocks : ThingOnBoard
{
    internal static ThingRules KeyRow => new(Sweet | Taken | NeverSpecial | RocketObstacle | KeepsFrogsOff)
    {
        Hit = AtOnce((board, hit) => board.KeysAndLocks.ClearKey(hit)),
        Forms =
        [
            new(LevelId.Keys, "Candy_{c}_key", at => at.Board.KeysAndLocks.MakeKey(at.Piece, at.Colour))
            {
                HasColours = true,
                CellColour = CellColour.AfterFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.Keys) with { PieceCounts = FromTopKind.CountList.Second }],
            },
        ],
    };

    internal static ThingRules LockRow =>
        new(
            HammerProof | Stays | BlocksIceBags | Shields | NeverSpecial | KeepsFrogsOff | KeepsStonesOff | StopsWalkers
        )
        {
            Forms =
            [
                new(LevelId.Locks, "lockObj{c}", at =>
                    at.Board.KeysAndLocks.MakeLock(at.Piece, at.Colour, CountFromLevel)
                )
                {
                    HasColours = true,
                    CellColour = CellColour.BeforeFirstSweets,
                    Counts = new("LockCounter", board => board.KeysAndLocks.lockKeyCounts),
                },
            ],
            Orders =
            [
                new(OrderId.Lock, "objLock", board => board.KeysAndLocks.openedLocks)
                {
                    Asks = LevelId.Locks,
                    Placed = level => level.CountThings(LevelId.Locks),
                },
            ],
        };

    private const int LockScore = 2000;

    /// <summary>
    /// What the level says of the locks that have not been made yet: how many keys each of them takes.
    /// </summary>
    private readonly List<int> lockKeyCounts = [];

    public readonly List<SceneObject> LocksOnBoard = [];

    /// <summary>Locks that need no more keys. They open with the next fall.</summary>
    private readonly List<SceneObject> locksToOpen = [];

    /// <summary>Keys on their way to a lock. Locks open when all have landed.</summary>
    private readonly PendingFlights flyingKeys = new();

    private readonly OrderTally openedLocks = new();

    internal void MakeKey(SceneObject key, int colour)
    {
        Recolour(key, colour);
        SetPicture(key, key.PlainName() + "_key");
        key.SetKind(PieceKind.Key);
    }

    /// <param name="counter">How many keys it takes; <see cref="CountFromLevel"/> is what the level says.</param>
    public void MakeLock(SceneObject piece, int colour, string counter)
    {
        Recolour(piece, colour);
        Dress(piece, "GamePlay/lockObj" + Digits(piece.Colour()), "LockObj", new Vector3(0, 0.29f, -0.1f));
        var count = StartCount(null, counter, lockKeyCounts);
        var number = AddPart(piece, "GamePlay/TextMeshProContainerLock", Number, CountCorner with { Z = -0.15f });
        if (number != null)
            number.Require<TextView>().Text = count;
        Remember(piece, Need, count);
        piece.SetKind(PieceKind.Lock);
        LocksOnBoard.Add(piece);
        LoadSoundSet("Lock-KeySounds");
    }

    private void ClearKey(PieceHit hit)
    {
        AddPoints(500);
        // Where cages are asked for, keys are seen to fly there, too. They count for nothing.
        if (IsOrdered(OrderId.Cage))
            SendKeyToRow(hit);
        SendKeyToLock(hit);
        ClearCell(hit.Cell, hit.Piece);
    }

    private void SendKeyToRow(PieceHit hit)
    {
        var target = IconOf(OrderId.Cage);
        if (target == null || FlyKey(hit) is not { } key)
            return;
        GoalFlights.FlyTo(key, target, () =>
        {
            GoalFlights.PulseGoalIcon(target);
            ParticleSpawner.ParticlePool.Despawn(key);
        });
    }

    /// <summary>A key flies to the lock of its colour that needs the fewest.</summary>
    private void SendKeyToLock(PieceHit hit)
    {
        var target = LocksOnBoard
            .Where(one => one != null && one.Colour() == hit.Colour && one.CountOf(Need) > 0)
            .MinBy(one => one.CountOf(Need));
        if (target == null || target.Name != hit.Piece.Name)
            return;

        if (FlyKey(hit) is { } key)
        {
            var number = target.Find(Number);
            flyingKeys.Add(key);
            GoalFlights.FlyTo(key, target, () => LandInLock(key, number));
        }

        var left = (target.CountOf(Need) ?? 1) - 1;
        target.SetCount(Need, left);
        if (left == 0)
            locksToOpen.AddOnce(target);
    }

    private SceneObject? FlyKey(PieceHit hit)
    {
        var key = SweetCopies.ReplaceLoad(hit, "_key");
        if (key != null)
            key.DoScale(1.25f, 0.25f)
                .SetEase(Ease.Linear)
                .OnComplete(() => key.DoScale(0.5f, 0.25f).SetEase(Ease.Linear));
        return key;
    }

    /// <param name="number">Of the lock. It may have gone meanwhile.</param>
    private void LandInLock(SceneObject key, SceneObject? number)
    {
        flyingKeys.Land(key);
        if (number != null)
        {
            Trigger(number.Parent, "LockObj", "hit");
            StartClip(GetSound("Lock-KeySounds", "key_in_bag"));
            TakeOneOff(number);
        }

        ParticleSpawner.ParticlePool.Despawn(key);
    }

    /// <summary>The number on a lock goes with the last key.</summary>
    private static void TakeOneOff(SceneObject number)
    {
        var text = number.Get<TextView>();
        var left = (text == null ? 0 : text.Text.ToIntOrDefault(0)) - 1;
        if (left < 1)
            Destroy(number);
        else
            text!.Text = Digits(left);
    }

    internal void FindReady() =>
        NoteReady(LocksOnBoard, locksToOpen, door => door.Find(Number) == null || door.CountOf(Need) == 0);

    internal bool AreReady => locksToOpen.Count > 0;

    /// <summary>Locks that need no more keys become sweets and are cleared.</summary>
    internal IEnumerator<Wait> OpenLocks()
    {
        yield return StartRoutine(flyingKeys.WaitUntilLanded());
        foreach (var opened in locksToOpen.ToList())
        {
            openedLocks.Count++;
            LocksOnBoard.Remove(opened);
            // A lock that was cleared in another way has no cell any more.
            if (opened == null || FindCell(opened) is not { } cell)
                continue;
            AddPoints(LockScore);
            TurnIntoSweet(opened);
            yield return StartRoutine(Board.HitPiece(cell));
            if (!cell.IsPlayable)
                continue;
            NoteToMatch(cell);
            NoteToFall(cell);
        }

        locksToOpen.Clear();
    }

    private void TurnIntoSweet(SceneObject opened)
    {
        var picture = opened.Get<BoardSprite>();
        if (picture != null)
            picture.SetSprite(opened.PlainName());
        opened.SetKind(PieceKind.Sweet);
        var burst = "lock" + Digits(opened.Colour());
        ParticleSpawner.ParticlePool.Spawn(burst, Object, opened.Position - Vector3.UnitZ);
        StartClip(GetSound("Lock-KeySounds", "bag_break"));
    }
}
