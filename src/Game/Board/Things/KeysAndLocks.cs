using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Keys open the locks of their colour.</summary>
public sealed class KeysAndLocks : ThingOnBoard
{
    internal static Thing KeyRow => new(Sweet | Taken | NeverSpecial | RocketObstacle | KeepsFrogsOff)
    {
        Hit = AtOnce((board, hit) => board.KeysAndLocks.ClearKey(hit)),
        Forms =
        [
            new(LevelId.Keys, "Candy_{c}_key", at => at.Board.KeysAndLocks.GenerateKey(at.Candy, at.Colour))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.Keys) with { Pieces = FromTopKind.Counter.Second }],
            },
        ],
    };

    internal static Thing LockRow => new(HammerProof | Stays | BlocksIceBags | Shields | NeverSpecial | KeepsFrogsOff
        | KeepsStonesOff | StopsWalkers)
    {
        Forms =
        [
            new(LevelId.Locks, "lockObj{c}", at => at.Board.KeysAndLocks.GenerateLock(at.Candy, at.Colour, CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.First,
                Counts = new("LockCounter", board => ref board.KeysAndLocks.LockCountList),
            },
        ],
        Orders =
        [
            new(OrderId.Lock, "objLock", board => ref board.KeysAndLocks.lockCounter, board => ref board.KeysAndLocks.lockTxt)
            {
                Asks = LevelId.Locks,
                Placed = level => level.CountThings(LevelId.Locks),
            },
        ],
    };

    private const int LockScore = 2000;

    /// <summary>How many keys each lock takes.</summary>
    private List<int> LockCountList = [];

    /// <summary>On the board, and those of them that open next.</summary>
    public readonly List<SceneObject> LockContainer = [], locksReadyToBlast = [];

    /// <summary>Keys on their way to a lock: it opens when they have come.</summary>
    private readonly InTheAir flyingKeys = new();

    public int lockCounter;
    private TextView? lockTxt;

    internal void GenerateKey(SceneObject keyCandy, int candyNo)
    {
        Recolour(keyCandy, candyNo);
        SetPicture(keyCandy, keyCandy.PlainName() + "_key");
        keyCandy.SetKind(ObjectKind.Key);
    }

    public void GenerateLock(SceneObject lockCandy, int candyNo, string counter)
    {
        Recolour(lockCandy, candyNo);
        Dress(lockCandy, "GamePlay/lockObj" + Digits(lockCandy.Colour()), "LockObj", new Vector3(0, 0.29f, -0.1f));
        var count = StartCount(null, counter, LockCountList);
        var number = AddPart(lockCandy, "GamePlay/TextMeshProContainerLock", Number, CountCorner with { Z = -0.15f });
        if (number != null) number.Require<TextView>().Text = count;
        Remember(lockCandy, Need, count);
        lockCandy.SetKind(ObjectKind.Lock);
        LockContainer.Add(lockCandy);
        LoadSoundPrefeb("Lock-KeySounds");
    }

    private void ClearKey(ObjectHit hit)
    {
        AddPoints(500, hit.Cell);
        if (IsOpen(Objective.Orders))
            foreach (var order in Board.Goals.Orders)
                if (order == OrderId.Cage) SendKeyToRow(hit);
        SendKeyToLock(hit);
        ClearCell(hit.Cell, hit.Candy);
    }

    private void SendKeyToRow(ObjectHit hit)
    {
        var target = IconOf(OrderId.Cage);
        if (target == null || FlyKey(hit) is not { } key) return;
        Board.GoalFlights.FlyTo(key, target, () =>
        {
            Board.GoalFlights.objectiveHitAnim(target);
            destroyCandiesForKey(key);
        });
    }

    /// <summary>A key opens the lock of its colour that needs the fewest.</summary>
    private void SendKeyToLock(ObjectHit hit)
    {
        SceneObject? best = null;
        var fewest = 9999;
        foreach (var other in LockContainer)
        {
            if (other == null || other.Colour() != hit.Colour || other.CountOf(Need) is not (> 0 and var needed)) continue;
            if (needed < fewest) (best, fewest) = (other, needed);
        }

        if (best == null || best.Name != hit.Candy.Name) return;
        if (FlyKey(hit) is { } key)
        {
            var landing = new collectCandyComplete(key, best.Find(Number), null, 0);
            flyingKeys.Add(key);
            Board.GoalFlights.FlyTo(key, best, () =>
            {
                flyingKeys.Land(key);
                destroyCandiesForLock(landing);
            });
        }

        best.SetCount(Need, fewest - 1);
        if (fewest == 1) locksReadyToBlast.AddOnce(best);
    }

    private SceneObject? FlyKey(ObjectHit hit)
    {
        var key = Board.GoalFlights.Fly(hit, "_key");
        if (key != null) key.DoScale(1.25f, 0.25f).SetEase(Ease.Linear).OnComplete(() => key.DoScale(0.5f, 0.25f).SetEase(Ease.Linear));
        return key;
    }

    private void destroyCandiesForKey(SceneObject candy) => ParticleSpawner.ParticlePool.Despawn(candy);

    private void destroyCandiesForLock(collectCandyComplete ccc)
    {
        if (ccc.targetObj != null)
        {
            Trigger(ccc.targetObj.Parent, "LockObj", "hit");
            StartClip(getSound("Lock-KeySounds", "key_in_bag"));
            var text = ccc.targetObj.Get<TextView>();
            var left = (text == null ? 0 : text.Text.TryParseInt(0)) - 1;
            if (left < 1) Destroy(ccc.targetObj);
            else text!.Text = Digits(left);
        }

        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    internal void FindReady() => NoteReady(LockContainer, locksReadyToBlast, door => door.Find(Number) == null || door.CountOf(Need) == 0);

    internal bool AreReady => locksReadyToBlast.Count > 0;

    /// <summary>Locks whose count has run out become candies and are cleared.</summary>
    internal IEnumerator<Wait> OpenLocks()
    {
        yield return StartRoutine(flyingKeys.WaitUntilLanded());
        foreach (var opened in locksReadyToBlast.ToList())
        {
            lockCounter++;
            LockContainer.Remove(opened);
            // One that was cleared by another way has no cell any more.
            if (opened == null || returnBlockForCandy(opened) is not { } cell) continue;
            var colour = Digits(opened.Colour());
            AddPoints(LockScore, cell);
            var picture = opened.Get<sp2dSprite>();
            if (picture != null) picture.SetSprite(opened.PlainName());
            opened.SetKind(ObjectKind.Candy);
            ParticleSpawner.ParticlePool.Spawn("lock" + colour, Object, opened.Position with { Z = opened.Position.Z - 1 });
            StartClip(getSound("Lock-KeySounds", "bag_break"));
            yield return StartRoutine(Board.DestroyThisCandy(cell));
            if (!cell.IsPlayable) continue;
            affectedBlockTemp.AddOnce(cell);
            affectedColumns.AddOnce(cell._ColumnID);
        }

        locksReadyToBlast.Clear();
    }
}
