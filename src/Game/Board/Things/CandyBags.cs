using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Candy bags match like sweets of their colour. Each hit takes one of their three wrappers, and the last one makes
/// them burst, see <see cref="CandyBagBurst"/>. <see cref="CandyBagSteps"/> moves them down the board.
/// </summary>
public sealed class CandyBags : ThingOnBoard
{
    /// <summary>The health of a bag with all of its wrappers.</summary>
    public const int Whole = 3;

    /// <summary>The bag's figure, below its piece.</summary>
    internal const string Look = "CandyBag";

    /// <summary>
    /// An empty object below a bag that has just come from the top. Such a bag rests for a move before it begins to
    /// sink, and <see cref="CandyBagSteps"/> then removes the mark.
    /// </summary>
    private const string RestMark = "fromTopBag";

    /// <summary>The columns in which bags enter from the top.</summary>
    public readonly List<int> CandyBagEntryColumns = [];

    /// <summary>The specials that bags of this level make; empty for the usual ones.</summary>
    private List<Choice> candyBagSpecials = [];

    public readonly List<SceneObject> CandyBagsOnBoard = [];

    private readonly OrderTally collectedCandyBags = new();

    /// <summary>The level places bags, or lets them in from the top.</summary>
    private bool hasCandyBags;

    /// <summary>The level lets bags in from the top.</summary>
    internal void ExpectFromTop() => hasCandyBags = true;

    /// <summary>
    /// Whether the board has exits for bags. It also has them if the level only says which specials bags make.
    /// </summary>
    internal bool AreInLevel => hasCandyBags || candyBagSpecials.Count > 0;

    /// <summary>Whether an id of <see cref="FromTopId"/> is a candy bag.</summary>
    internal static bool IsId(int id) => id is >= FromTopId.CandyBags and <= FromTopId.LastCandyBag;

    internal void Read(LevelDocument level) =>
        candyBagSpecials = Choice.Read(level, "CandyBagPowerList", "CandyBagPowerProb");

    internal void SetEntryColumns(List<int> entryColumns) => CandyBagEntryColumns.AddRange(entryColumns);

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="bagHealth">Hits until it bursts.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int bagHealth)
    {
        hasCandyBags = true;
        Recolour(piece, colour);
        var plain = piece.PlainName();
        var bag = Dress(piece, "GamePlay/candyBag" + Digits(piece.Colour()), Look, Vector3.Zero);
        if (bag != null && bagHealth < Whole)
            SetPicture(bag, PictureOf(plain, bagHealth));
        Remember(piece, Health, bagHealth);
        if (fromTop)
            new SceneObject(RestMark, piece);
        piece.SetKind(PieceKind.CandyBag);
        CandyBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>
    /// The picture of a bag that has lost a wrapper, such as "Candy_1_bag2", or two, such as "Candy_1_bag3".
    /// </summary>
    private static string PictureOf(string plainName, int health)
    {
        var hasLostOne = health == Whole - 1;
        return plainName + (hasLostOne ? "_bag2" : "_bag3");
    }

    /// <summary>
    /// Bags enter at the very top of their column, or of the chain of teleports through which it is filled.
    /// </summary>
    /// <param name="chain">Null for a column without one.</param>
    internal Cell HighestCell(Cell cell, TeleportChain? chain)
    {
        var way = chain is null ? Grid.Column(cell.Column).Take(cell.Row + 1) : chain.Path;
        return way.FirstOrDefault(one => !one.IsHole, cell);
    }

    /// <summary>Lets a bag rest for this move if it has a mark for that, which is used up then.</summary>
    /// <returns>Whether the bag rests.</returns>
    internal static bool UseUpRestMark(SceneObject bag)
    {
        var mark = bag.Find(RestMark);
        if (mark == null)
            return false;
        Destroy(mark);
        return true;
    }

    internal static void RemoveWrappers(SceneObject bag)
    {
        if (bag.Find(Look) is not { } look)
            return;
        foreach (var part in look.Children)
            Destroy(part);
    }

    /// <summary>A piece is no bag any more.</summary>
    internal void Forget(SceneObject bag) => CandyBagsOnBoard.Remove(bag);

    // ---- Hits ----

    public IEnumerator<Wait> Hit(Cell ownCell, SceneObject bag)
    {
        var health = bag.CountOf(Health) ?? 1;
        if (health > 1)
        {
            Unwrap(bag, health - 1);
            yield break;
        }

        TakeFromCell(ownCell, bag);
        yield return StartRoutine(Board.CandyBagBurst.Run(ownCell, bag));
    }

    /// <summary>The bag counts at once. Its cell stays empty until the bag has burst.</summary>
    private void TakeFromCell(Cell cell, SceneObject bag)
    {
        collectedCandyBags.Count++;
        Forget(bag);
        Gravity.VacateCell(cell);
    }

    internal int PickSpecial() => Board.PickSpecial(candyBagSpecials);

    private void Unwrap(SceneObject bag, int health)
    {
        bag.SetCount(Health, health);
        // A level can give a bag more health than it has wrappers.
        if (health >= Whole)
            return;
        var colour = Digits(bag.Colour());
        var effect = health == 1 ? "candyBagBot_" : "candyBagTop_";
        var place = bag.Position with { Z = -5 };
        var burst = ParticleSpawner.ParticlePool.Spawn(effect + colour, position: place);
        if (burst != null)
            burst.LocalScale = new Vector3(IsUpright ? 0.8f : 1.4f);
        SetPicture(bag.Find(Look), PictureOf(bag.PlainName(), health));
        StartClip(BoardClips.Instance.CandyBagLayerBreak);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Swappable | Matchable | MatchedAfterSwap | Post | NeverSpecial | BlocksCandyBags | KeepsStonesOff;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = (board, hit) => board.CandyBags.Hit(hit.Cell, hit.Piece),
        Forms =
        [
            new(LevelId.CandyBags, "candyBag{c}", at =>
                at.Board.CandyBags.Make(at.Piece, at.Colour, at.IsFromTop, at.Count ?? Whole)
            )
            {
                HasColours = true,
                FixesColour = true,
                FromTop = [FromTopKind.Group(FromTopId.CandyBags)],
            },
        ],
        Orders =
        [
            new(OrderId.CandyBag, "Candy_1_bag3", board => board.CandyBags.collectedCandyBags)
            {
                FormId = LevelId.CandyBags,
                RocketsSeek = PieceKind.CandyBag,
            },
        ],
    };
}
