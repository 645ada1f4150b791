using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Candy bags match like sweets of their colour. The first hit opens a bag, the second tears it, and the third makes it
/// burst, see <see cref="CandyBagBurst"/>. <see cref="CandyBagSteps"/> moves them down the board.
/// </summary>
public sealed class CandyBags : BoardThing
{
    private CandyBagBurst CandyBagBurst => field ??= Create<CandyBagBurst>();

    /// <summary>
    /// The health of a closed bag. help_candy_bag says "three times", and the pictures have three states.
    /// </summary>
    public const int FullHealth = 3;

    public readonly List<SceneObject> CandyBagsOnBoard = [];

    private readonly OrderTally collectedCandyBags = new();

    // ---- From the level ----

    /// <summary>The specials that bags of this level make; empty for the usual ones.</summary>
    private List<Choice> candyBagSpecials = [];

    /// <summary>The level places bags, or lets them in from the top.</summary>
    private bool hasCandyBags;

    internal void Read(LevelDocument level) =>
        candyBagSpecials = Choice.Read(level, "CandyBagPowerList", "CandyBagPowerProb");

    /// <summary>The level lets bags in from the top.</summary>
    internal void EnableFromTop() => hasCandyBags = true;

    /// <summary>
    /// Whether the board has exits for bags. It also has them if the level only says which specials bags make.
    /// </summary>
    internal bool IsInLevel => hasCandyBags || candyBagSpecials.Count > 0;

    /// <summary>Whether an id of <see cref="FromTopId"/> is a candy bag.</summary>
    internal static bool IsId(int id) => id is >= FromTopId.CandyBags and <= FromTopId.LastCandyBag;

    // ---- On the board ----

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="bagHealth">Hits until it bursts.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int bagHealth)
    {
        hasCandyBags = true;
        Recolour(piece, colour);
        CandyBagFigure.AddTo(piece, bagHealth);
        piece.AddHiddenNumber(HealthPart, bagHealth);
        if (fromTop)
            CandyBagSteps.MarkResting(piece);
        piece.SetKind(PieceKind.CandyBag);
        CandyBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>A piece is no bag any more.</summary>
    internal void Unregister(SceneObject bag) => CandyBagsOnBoard.Remove(bag);

    public IEnumerator<Wait> Hit(Cell bagCell, SceneObject bag)
    {
        var healthLeft = (bag.GetNumber(HealthPart) ?? 1) - 1;
        if (healthLeft > 0)
        {
            Damage(bag, healthLeft);
            yield break;
        }

        // The bag counts at once. Its cell stays empty until the bag has burst.
        collectedCandyBags.Count++;
        Unregister(bag);
        Gravity.VacateCell(bagCell);
        yield return StartRoutine(CandyBagBurst.Run(bagCell, bag));
    }

    private void Damage(SceneObject bag, int healthLeft)
    {
        bag.SetNumber(HealthPart, healthLeft);
        // Only a written board can give a bag more health. Then it stays closed for longer.
        if (healthLeft >= FullHealth)
            return;
        CandyBagFigure.ShowDamage(bag, healthLeft);
        PlaySound(BoardClips.Instance.CandyBagLayerBreak);
    }

    internal int PickSpecial() => HiddenSpecials.Pick(candyBagSpecials);

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Swappable | Matchable | MatchedAfterSwap | Post | NeverSpecial | BlocksCandyBags | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = (board, hit) => board.CandyBags.Hit(hit.Cell, hit.Piece),
        Forms =
        [
            new(LevelId.CandyBags, "candyBag{c}", at =>
                at.Board.CandyBags.Make(at.Piece, at.Colour, at.IsFromTop, at.Count ?? FullHealth)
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
                RocketTargetKind = PieceKind.CandyBag,
            },
        ],
    };
}
