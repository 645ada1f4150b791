using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice bags lie among the sweets; players see them as diamonds. Each has a colour and a number, which falls with every
/// sweet of that colour that is cleared anywhere. At zero, <see cref="IceBagSteps"/> moves the bag by one cell, and it
/// shows its next number (<see cref="IceBagNumbers"/>). On an exit <see cref="IceBagGifts"/> sends it to its goal
/// instead.
/// </summary>
public sealed class IceBags : ThingOnBoard
{
    internal static ThingRules Rules => new(Post | Heavy | BlocksIceBags | Shields | BlocksCandyBags | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.IceBags, "Candy_{c}_Diamond", at => at.Board.IceBags.Make(at.Piece, at.Colour, at.IsFromTop, at.Count))
            {
                HasColours = true,
                FixesColour = true,
                FromTop = [FromTopKind.One(FromTopId.IceBags) with { Fits = at => at.Board.IceBagEntries.CanEnter(at.Cell, at.Colour) }],
            },
        ],
        Orders =
        [
            new(OrderId.IceBag, "special-object", board => board.IceBags.collectedIceBags)
            {
                FormId = LevelId.IceBags,
                RocketsSeek = PieceKind.IceBag,
            },
        ],
    };

    /// <summary>The tick on a bag that needs nothing more.</summary>
    private const string Check = "check(Clone)";

    public readonly List<SceneObject> IceBagsOnBoard = [];

    /// <summary>The colours of these bags, in the order in which they came.</summary>
    private readonly List<int> coloursOnBoard = [];

    private readonly OrderTally collectedIceBags = new();

    internal IReadOnlyList<int> ColoursOnBoard => coloursOnBoard;

    /// <param name="given">The first number that the bag shows; null for what the level lists. Bags from the top always
    /// show what is listed.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int? given = null)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        coloursOnBoard.AddOnce(piece.Colour());
        var count = Board.IceBagNumbers.Begin(piece.GetOrAdd<IceBag>(), fromTop, piece.Colour(), given);
        var number = PieceNumbers.ShowCount(piece, count, depth: -0.01f).Object;
        number.Name = ShownNumber;
        var check = AddPart(number, "GamePlay/check", Check, -CountCorner with { Z = -0.001f });
        if (check != null)
        {
            SetPicture(check, plain + "_Check");
            check.SetActive(false);
        }

        Remember(piece, Need, count);
        SetPicture(piece, plain + "_Diamond");
        piece.Name = plain + ",diamond";
        piece.SetKind(PieceKind.IceBag);
        IceBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    // ---- Sweets for the bags ----

    /// <summary>
    /// A sweet has been cleared. It flies to the bag of its colour that needs the fewest. If it counts for more than
    /// that, the next bag gets the rest. What a bag needs falls at once, the number on it when the sweet lands.
    /// </summary>
    internal void Feed(SceneObject piece)
    {
        if (IceBagsOnBoard.Count == 0)
            return;
        var units = SweetBadge.UnitsOf(piece);
        foreach (var (bag, unitsLeft, needsThen) in CollectorShare.ShareOut(units, IceBagsOnBoard, Takes))
        {
            bag.SetCount(Need, needsThen);
            Board.IceBagFlights.Send(piece, bag, unitsLeft);
        }

        bool Takes(SceneObject bag) => bag.Colour() == piece.Colour();
    }

    // ---- The number on a bag ----

    /// <summary>The number on a bag changes. At zero a tick takes its place, and the bag sets out.</summary>
    public void ChangeNumber(TextView number, int left)
    {
        Tween.Stop(number.Object);
        number.Object.LocalScale = Vector3.One;
        number.Text = Digits(Math.Max(left, 0));
        number.Enabled = left > 0;
        number.Object.ShowPart(Check, left <= 0);
        if (left <= 0)
            SetOut(number);
    }

    private void SetOut(TextView number)
    {
        StartClip(BoardClips.Instance.IceBagTick);
        var bag = number.Object.Parent!;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.45f,
                Y = -0.1f,
                Time = 1,
            }
        );
        if (!IsWaiting(bag) || FindCell(bag) is not { } cell)
            return;
        bag.Require<IceBag>().IsWaiting = false;
        if (IceBagExits.IsOn(cell))
            Board.IceBagGifts.Send(bag, cell);
        else
            StartRoutine(Board.IceBagSteps.MoveOn(cell, number));
    }

    internal static bool IsWaiting(SceneObject bag) => bag.Get<IceBag>() is { IsWaiting: true };

    /// <summary>
    /// A strike with the hammer counts like one sweet. A bag for which enough sweets are on their way takes none.
    /// </summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.CountOf(Need) ?? 0;
        if (need < 1 || bag.Find(ShownNumber) is not { } counter)
            return;
        bag.SetCount(Need, need - 1);
        var number = counter.Require<TextView>();
        ChangeNumber(number, number.Text.ToIntOrDefault(0) - 1);
    }

    /// <summary>A bag has taken its step, and waits for the next sweets.</summary>
    internal void BeginNextNumber(TextView number)
    {
        var bag = number.Object.Parent!;
        var state = bag.Require<IceBag>();
        if (state.HasNewNumber)
            StartClip(BoardClips.Instance.IceBagCountUpdate);
        var count = state.TakeNextNumber();
        ChangeNumber(number, count);
        state.IsWaiting = true;
        bag.SetCount(Need, count);
        StartClip(BoardClips.Instance.IceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalArrivals.ArrivalBurst, number.Object);
        if (ring != null)
            ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    internal void CountCollected() => collectedIceBags.Count++;

    /// <summary>A bag leaves the board, or becomes something else.</summary>
    /// <returns>Whether it was a bag on the board.</returns>
    internal bool Forget(SceneObject bag)
    {
        if (!IceBagsOnBoard.Remove(bag))
            return false;
        var colour = bag.Colour();
        if (!IceBagsOnBoard.Exists(other => other != null && other.Colour() == colour))
            coloursOnBoard.Remove(colour);
        return true;
    }
}
