using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Frogs, and the rocks they jump between.</summary>
public sealed class Frogs : ThingOnBoard
{
    internal static Thing RockRow => new(HammerProof | BlocksIceBags | Shields | BlocksCandyBags | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(Form.NotInRows, "", at => at.Board.Frogs.GenerateRock(at.Candy))
            {
                FromTop = [FromTopKind.One(FromTopId.Rock)],
            },
        ],
    };

    internal static Thing Row => new(HammerProof | BlocksIceBags | KeepsWebsOff | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(Form.NotInRows, "", at => at.Board.Frogs.GenerateSpecialRock(at.Candy))
            {
                FromTop = [FromTopKind.One(FromTopId.Frog)],
            },
        ],
    };

    private const string Direction = "dir";
    private const int Up = 2, LeftUp = 5, RightUp = 6;

    /// <summary>Where a frog looks, by the number that it remembers, from 1 on. The second of each pair is the way back.</summary>
    private static readonly (Func<BlockManager, BlockManager?> Next, int Back)[] Directions =
    [
        (cell => cell._DownAdjacentBlock, 2), (cell => cell._UpAdjacentBlock, 1),
        (cell => cell._LeftAdjacentBlock, 4), (cell => cell._RightAdjacentBlock, 3),
        (cell => cell._LeftUpperAdjacentBlock, 7), (cell => cell._RightUpperAdjacentBlock, 8),
        (cell => cell._RightDownAdjacentBlock, 5), (cell => cell._LeftDownAdjacentBlock, 6),
    ];

    /// <summary>They don't slide down behind a frog: others jump for themselves, and large things would be torn apart.</summary>
    private static readonly KindSet LeftBehind = new(ObjectKind.Frog, ObjectKind.ShapedHoneycomb, ObjectKind.JamSlice);

    /// <summary>Moves between two steps of the frogs; -1 is every move.</summary>
    private int rockInterval;

    private readonly List<s_frogAnimation> FrogObjects = [];

    /// <summary>None is making a face.</summary>
    private bool frogfaceanimationcalled = true;

    [PerStep]
    public bool frogJumpCalled;

    internal void Read(LevelDocument level) => rockInterval = level.Int("RockCounter", 0);

    private void GenerateRock(SceneObject Candy)
    {
        SetPicture(Candy, "Rock");
        Candy.Name += ",Rock";
        Candy.SetKind(ObjectKind.Rock);
    }

    /// <summary>A frog on its spring, which jumps in one of eight directions.</summary>
    private void GenerateSpecialRock(SceneObject Candy)
    {
        var look = Dress(Candy, "GamePlay/Frog_Spring", "Frog_Spring", new Vector3(0, 0.2f, 0));
        Remember(Candy, Direction, Chance.Range(1, 9));
        Candy.Name += ",SpecialRock";
        Candy.SetKind(ObjectKind.Frog);
        if (look == null) return;
        if (FrogObjects.Count == 0) StartRoutine(CallFrogAnimation());
        FrogObjects.Add(look.Require<s_frogAnimation>());
    }

    /// <summary>Every frog jumps one cell on. One that can't turns another way, but never back.</summary>
    internal IEnumerator<Wait> MoveRock()
    {
        if (rockInterval == 0 || !IsDue(rockInterval, MovesMade)) yield break;
        var wanted = Board.Rockets.GetObjectiveCandyTag();
        var hasMoved = false;
        foreach (var cell in Grid.Where(cell => cell._BlockType != CellCode.Snow && HoldsKind(cell, ObjectKind.Frog)).ToList())
        {
            var frog = cell._Candy!;
            var way = Math.Clamp(frog.CountOf(Direction) ?? 1, 1, Directions.Length);
            if (!Takes(Directions[way - 1].Next(cell), wanted))
            {
                List<int> others = [.. Enumerable.Range(1, Directions.Length).Where(other =>
                    other != Directions[way - 1].Back && Takes(Directions[other - 1].Next(cell), wanted))];
                if (others.Count == 0) continue;
                way = Chance.Pick(others);
                frog.SetCount(Direction, way);
            }

            hasMoved = true;
            StartRoutine(SwipeRock(cell, Directions[way - 1].Next(cell)!, way));
        }

        if (!hasMoved) yield break;
        yield return Wait.Frame;
        yield return StartRoutine(Settle());
    }

    /// <param name="wanted">Kinds that a goal still asks for: a frog swallows what it lands on.</param>
    private static bool Takes(BlockManager? cell, List<int> wanted) => cell is { IsPlayable: true } && cell._Candy != null
        && !KeepsFrogsOff.Has(cell._Candy.Kind()) && !wanted.Contains(cell._Candy.Kind());

    private IEnumerator<Wait> SwipeRock(BlockManager startBlock, BlockManager endBlock, int way)
    {
        var frog = startBlock._Candy!;
        frog.LocalPosition = frog.LocalPosition with { Z = -0.1f };
        frog.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        if (frog.Find("Frog_Spring") is { } spring && spring.Get<s_frogAnimation>() is var moves && moves != null)
        {
            moves.StartJumpAnimation();
            moves.StartRoutine(moves.StartJumpOverAnimation(0.8f));
            StartClip(Chance.Pick(GamePlaySounds.instance.CatSounds), 1.2f);
            StartRoutine(StartFaceAnimation_Frog());
        }

        var displaced = endBlock._Candy;
        Board.MoveObjectToPosition(frog, endBlock, 1);
        affectedColumns.AddOnce(endBlock._ColumnID);
        affectedColumns.AddOnce(startBlock._ColumnID);
        endBlock._Candy = frog;
        Gravity.VacateCell(startBlock);
        if (displaced != null) Swallow(displaced);
        RefillBehind(startBlock, endBlock, way);
        // The board looks for matches before the frog has landed.
        affectedBlockTemp.AddOnce(startBlock);
        affectedBlockTemp.AddOnce(endBlock);

        yield return Wait.Seconds(0.5f);
        if (frog != null && frog.IsKind(ObjectKind.Frog)) frog.DoScale(1, 0.9f).SetEase(Ease.OutBounce);
    }

    /// <summary>What it was is forgotten: the same object comes back as a sweet, or as anything else.</summary>
    private void Swallow(SceneObject displaced)
    {
        Board.Counters.Forget(displaced);
        Board.IceBags.Forget(displaced);
        Board.CandyBags.Forget(displaced);
        Board.JellyMonsters.Forget(displaced);
        StartRoutine(RecycleLater(displaced));
    }

    /// <summary>It lies there until the frog comes down on it.</summary>
    private IEnumerator<Wait> RecycleLater(SceneObject displaced)
    {
        yield return Wait.Seconds(0.35f);
        yield return StartRoutine(RecycleThisCandy(displaced));
    }

    /// <summary>A frog that has jumped upwards stands in the way of what would fall into its old cell.</summary>
    private void RefillBehind(BlockManager left, BlockManager taken, int way)
    {
        if (way is LeftUp or RightUp)
        {
            if (left._UpAdjacentBlock is not { _BlockType: >= CellCode.StrongJelly and <= CellCode.FirstCloud }) Board.Gravity.AddNewCandySideFill(left);
            return;
        }

        if (way != Up) return;
        if (taken._UpAdjacentBlock is not { IsPlayable: true } above || above._Candy == null || LeftBehind.Has(above._Candy.Kind()))
        {
            Board.Gravity.AddNewCandySideFill(left);
            return;
        }

        Board.MoveObjectToPosition(above._Candy, left, 0.4f, keepZzero: true);
        left._Candy = above._Candy;
        Gravity.VacateCell(above);
    }

    /// <summary>Now and then one of them bounces.</summary>
    private IEnumerator<Wait> CallFrogAnimation()
    {
        while (true)
        {
            yield return Wait.Seconds(3.2f);
            FrogObjects.RemoveAll(frog => frog == null);
            if (FrogObjects.Count == 0) yield break;
            var frog = Chance.Pick(FrogObjects);
            if (!frog.JumpAnimationRunning) frog.StartJumpContinueAnimation();
        }
    }

    /// <summary>One of those that have just jumped makes a face.</summary>
    private IEnumerator<Wait> StartFaceAnimation_Frog()
    {
        if (!frogfaceanimationcalled) yield break;
        frogfaceanimationcalled = false;
        yield return Wait.Seconds(1.2f);
        FrogObjects.RemoveAll(frog => frog == null);
        if (FrogObjects.Count > 0) Chance.Pick(FrogObjects).StartFaceAnimation();
        yield return Wait.Seconds(1.5f);
        frogfaceanimationcalled = true;
    }
}
