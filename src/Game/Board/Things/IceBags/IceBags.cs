using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice bags lie among the sweets; players see them as diamonds. Each has a colour and a number, which falls as sweets
/// of that colour are cleared anywhere (<see cref="IceBagCounts"/>). At zero, <see cref="IceBagSteps"/> moves the bag
/// on, and it shows its next number (<see cref="IceBagNumbers"/>). On an exit <see cref="IceBagGifts"/> sends it to its
/// goal instead.
/// </summary>
public sealed class IceBags : BoardThing
{
    public readonly List<SceneObject> IceBagsOnBoard = [];

    /// <summary>The colours of these bags, in the order in which they came.</summary>
    private readonly List<int> coloursOnBoard = [];

    private readonly OrderTally collectedIceBags = new();

    internal IReadOnlyList<int> ColoursOnBoard => coloursOnBoard;

    /// <summary>Turns a sweet into a bag.</summary>
    /// <param name="startCount">The first number that the bag shows; null for what the level lists.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int? startCount = null)
    {
        Recolour(piece, colour);
        var bag = piece.GetOrAdd<IceBag>();
        var count = startCount is { } first
            ? IceBagNumbers.SetDefaultNumbers(bag, first)
            : Board.IceBagNumbers.SetListedNumbers(bag, fromTop, piece.Colour());
        IceBagCounts.AddNumbers(piece, count);
        TurnIntoBag(piece);

        IceBagsOnBoard.Add(piece);
        coloursOnBoard.AddOnce(piece.Colour());
    }

    private void TurnIntoBag(SceneObject piece)
    {
        var sweet = piece.PlainName();
        SetPicture(piece, sweet + "_Diamond");
        // With this name it matches no sweet of its colour any more.
        piece.Name = sweet + ",diamond";
        piece.SetKind(PieceKind.IceBag);
        ResetPieceScale(piece);
    }

    /// <summary>Whether the bag collects sweets. It does not while it moves or leaves.</summary>
    internal static bool IsWaiting(SceneObject bag) => bag.Get<IceBag>() is { IsWaiting: true };

    internal void CountCollected() => collectedIceBags.Count++;

    /// <summary>A bag leaves the board, or becomes something else.</summary>
    /// <returns>Whether it was a bag on the board.</returns>
    internal bool Unregister(SceneObject bag)
    {
        if (!IceBagsOnBoard.Remove(bag))
            return false;
        var colour = bag.Colour();
        if (!IceBagsOnBoard.Exists(other => other != null && other.Colour() == colour))
            coloursOnBoard.Remove(colour);
        return true;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Post | ResistsBlastWaves | BlocksIceBags | Shields | BlocksCandyBags | BlocksStones)
    {
        Forms = [Form],
        Orders =
        [
            new(OrderId.IceBag, "special-object", board => board.IceBags.collectedIceBags)
            {
                FormId = LevelId.IceBags,
                RocketTargetKind = PieceKind.IceBag,
            },
        ],
    };

    private static ThingForm Form =>
        new(LevelId.IceBags, "Candy_{c}_Diamond", at =>
            at.Board.IceBags.Make(at.Piece, at.Colour, at.IsFromTop, at.Count)
        )
        {
            HasColours = true,
            FixesColour = true,
            FromTop = [FromTop],
        };

    private static FromTopKind FromTop =>
        FromTopKind.One(FromTopId.IceBags) with
        {
            Fits = at => at.Board.IceBagEntries.CanEnter(at.Cell, at.Colour),
        };
}
