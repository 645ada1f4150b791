using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Turns the object on a cell into a special sweet, such as a stripe or a colour bomb. How each of them looks is in
/// Specials.Looks.cs, what it does in Board.SpecialBlasts.cs.
/// </summary>
public sealed partial class Specials : PartOfBoard
{
    /// <summary>In place of a colour: one of the level's is drawn.</summary>
    private const int RandomColour = -1;

    /// <summary>Only the first special of a cascade step is heard.</summary>
    [PerStep]
    private bool isCreationHeard;

    /// <summary>When a special is seen to glitter as it comes into being.</summary>
    private enum Glitter
    {
        None,

        /// <summary>When the player's move or the end of a won level makes it.</summary>
        WhenMade,

        Always,
    }

    /// <summary>How a special is made.</summary>
    /// <param name="Look">Gives the object its looks; its kind is set afterwards.</param>
    /// <param name="Blasts">What it counts in the tournament for blasts.</param>
    private sealed record SpecialRule(
        int Kind,
        Action<Board, SpecialInMaking> Look,
        Glitter Glitter = Glitter.WhenMade,
        int Points = 0,
        float Blasts = 0,
        Func<Board, string?>? Sound = null
    );

    /// <summary>A special that is being made, and where it comes from.</summary>
    /// <param name="ByMove">The player's move or power makes it.</param>
    /// <param name="ByMatch">A match that this cell is part of makes it.</param>
    /// <param name="InClosing">The closing sequence of a won level makes it.</param>
    /// <param name="AtStart">It stands on the board when the level begins.</param>
    /// <param name="Shape">That of the match (<see cref="SpecialType"/>).</param>
    private sealed record SpecialInMaking(
        Cell Cell,
        SceneObject Piece,
        bool ByMove,
        bool ByMatch,
        bool InClosing,
        bool AtStart,
        string Shape
    )
    {
        internal bool IsGhost { get; } = Piece.IsKind(PieceKind.Ghost);
    }

    /// <summary>By <see cref="Game.SpecialType"/>.</summary>
    private static readonly Dictionary<int, SpecialRule> SpecialRules = new()
    {
        [SpecialType.StripeUp] = new(PieceKind.StripeUp, (board, made) => board.Specials.DressStripe(made, isUpright: true),
            Points: 150, Blasts: 1, Sound: _ => BoardClips.Instance.StripeMade),
        [SpecialType.StripeSide] = new(PieceKind.StripeSide, (board, made) => board.Specials.DressStripe(made, isUpright: false),
            Points: 150, Blasts: 1, Sound: _ => BoardClips.Instance.StripeMade),
        [SpecialType.Wrapper] = new(PieceKind.Wrapper, (board, made) => board.Specials.DressWrapper(made),
            Points: 300, Blasts: 2, Sound: _ => BoardClips.Instance.WrapperMade),
        [SpecialType.ColourBomb] = new(PieceKind.ColourBomb, (board, made) => board.Specials.DressColourBomb(made), Glitter.Always,
            Points: 500, Blasts: 2.5f, Sound: _ => BoardClips.Instance.ColourBombMade),
        [SpecialType.RocketSquare] = new(PieceKind.RocketSquare,
            (board, made) => board.Specials.DressRocketSquare(made.Piece, made.Piece.Colour(), made.Shape == SpecialType.SingleRocket),
            Blasts: 1.5f, Sound: _ => BoardClips.Instance.WrapperMade),
        [SpecialType.Plus] = new(PieceKind.Plus, (_, made) => SetPicture(made.Piece, "plus-power"),
            Sound: _ => BoardClips.Instance.WrapperMade),
        [SpecialType.FreezeBlast] = new(PieceKind.FreezeBlast, (_, made) => Mark(made.Piece, "freez-blast", ",FreezeBlast"),
            Sound: _ => BoardClips.Instance.WrapperMade),
        [SpecialType.SpecialSweet] = new(PieceKind.SpecialSweet, (_, made) => Mark(made.Piece, "SpecialCandy", ",Special"), Glitter.None),
        [SpecialType.ExtraTime] = new(PieceKind.ExtraTime, (board, made) => board.Specials.DressExtraTime(made.Piece), Glitter.None),
        [SpecialType.ExtraMoves] = new(PieceKind.ExtraMoves, (board, made) => board.Specials.DressExtraMoves(made.Piece, board.TimesAndMoves.ExtraMoves), Glitter.None),
        [SpecialType.WrapperPlus] = new(PieceKind.WrapperPlus, (board, made) => board.Specials.DressWrapperPlus(made.Piece),
            Sound: board => board.BoardSounds.GetSound("PlusGenSounds", "plus_power_generates")),
    };

    /// <summary>Turns the object on a cell into a special. Nothing happens to kinds that can never be one.</summary>
    /// <param name="hitsCell">A match made it: the sweet counts as collected and the cell is hit.</param>
    /// <param name="byMove">The player's move made it.</param>
    /// <param name="colour">0 keeps the colour, -1 draws one of the level.</param>
    /// <param name="shape">Gives the rocket square its box.</param>
    /// <param name="inClosing">The closing sequence of a won level made it.</param>
    /// <param name="isAwaited">The sweets of the match are still on their way.</param>
    internal IEnumerator<Wait> TurnIntoSpecial(
        Cell? cell,
        int special,
        bool hitsCell = false,
        bool byMove = false,
        int colour = 0,
        string shape = SpecialType.Line,
        bool inClosing = false,
        bool isAwaited = false,
        bool atStart = false
    )
    {
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        if (hitsCell)
        {
            Board.Sweets.CountCleared(cell, increase: true);
            // A copy may have set out for a jar. The sweet itself stays, to become the special.
            if (piece.IsKind(PieceKind.Sweet))
                ShowPicture(piece);
            Board.Sweets.CountLanded(cell);
        }

        if (colour == RandomColour)
            colour = Chance.Pick(Board.ColourBag.Colours);
        if (colour != 0)
            ExchangeColour(piece, colour, isSpare: false);
        ResetPieceScale(piece);
        if (Trait.NeverSpecial.Has(piece.Kind()))
            yield break;

        Board.RemoveCountBadge(piece);
        if (hitsCell)
        {
            Board.Blasts.Forget();
            Board.HitCell(cell, hitsNeighbours: true, fromMatch: true, byMove);
        }

        DropFormerPart(piece);
        if (isAwaited)
            yield return Wait.Seconds(0.2f);
        if (piece == null || !SpecialRules.TryGetValue(special, out var rule))
            yield break;
        MakeSpecial(rule, new SpecialInMaking(cell, piece, byMove, ByMatch: hitsCell, inClosing, atStart, shape));
    }

    private void MakeSpecial(SpecialRule rule, SpecialInMaking made)
    {
        ShowCreation(rule, made);
        if (rule.Sound is not null && !isCreationHeard && !made.AtStart)
        {
            isCreationHeard = true;
            StartClip(rule.Sound(Board));
        }

        rule.Look(Board, made);
        made.Piece.SetKind(rule.Kind);
        if (made is { ByMove: true, AtStart: false })
        {
            Swell(made.Piece);
            // The rarest special does not arrive like any stripe.
            if (rule.Kind == PieceKind.ColourBomb)
                AttachEffect(made.Piece, BombBlast, 1);
        }

        if (rule.Points > 0)
            AddPoints(rule.Points);
        if (rule.Kind == PieceKind.WrapperPlus)
            MatchFinder.ForgetSquare();
        if (rule.Glitter == Glitter.None)
            return;

        // The new special is seen above the darkness until the blast beside it is over.
        made.Piece.SetLayer(AboveDarkness, withChildren: false);
        StartRoutine(Board.ReturnToBoardLayer(made.Piece, withChildren: false));
    }

    /// <summary>
    /// The whole board is about to turn dark. New specials stand above the darkness for a moment, and would shine
    /// alone.
    /// </summary>
    internal void StandInTheDark()
    {
        foreach (var cell in Grid)
        {
            if (cell.Piece == null)
                continue;
            foreach (var part in cell.Piece.SelfAndBelow())
                if (part.Layer == AboveDarkness)
                    part.Layer = BoardLayer;
        }
    }

    /// <summary>The object swells for a moment, to show that it has become something else.</summary>
    internal static void Swell(SceneObject piece) =>
        Tween.PunchScale(piece, new TweenArgs { Scale = new Vector3(0.45f, 0.45f, 0), Time = 0.35f });

    private void ShowCreation(SpecialRule rule, SpecialInMaking made)
    {
        var isInArea = Board.PositiveAreas.HasCell(made.Cell);
        var isSeen =
            rule.Glitter == Glitter.Always
            || (rule.Glitter == Glitter.WhenMade && ((made.ByMove && !made.AtStart) || made.InClosing));
        if (isSeen)
            AttachEffect(made.Piece, isInArea ? "positive-power" : "power_generate", 1);
        if (!isInArea || rule.Kind == PieceKind.ColourBomb)
            CountMadeSpecial(rule.Blasts, made);
    }

    /// <summary>Specials of the player's matches count in the tournament for blasts.</summary>
    private void CountMadeSpecial(float blasts, SpecialInMaking made)
    {
        if (blasts == 0 || !made.ByMove || !made.ByMatch || (made.AtStart && !made.InClosing))
            return;
        Board.EventCounts.CountForBlastTournament(blasts, made.Cell);
    }

    /// <summary>Parts that stood for what the object was: a number, or a look of its own.</summary>
    private void DropFormerPart(SceneObject piece)
    {
        var hasNumber = piece.Kind() is PieceKind.TimerBomb or PieceKind.ExtraTime or PieceKind.ExtraMoves;
        foreach (var part in piece.Children)
        {
            var wasFuse = Board.TimesAndMoves.RemoveFuse(part);
            var isNumber = hasNumber && part.Name is ShownNumber or NumberGround;
            if (wasFuse || isNumber || LookEndings.Any(part.Name.EndsWith))
                Destroy(part);
        }
    }

    /// <summary>The next special that is made is heard.</summary>
    internal void LetNextBeHeard() => isCreationHeard = false;

    /// <summary>One of the two stripes by chance, for those that no swipe gives a direction.</summary>
    internal static int StripeOfChance() => Chance.Range(SpecialType.StripeUp, SpecialType.StripeSide + 1);
}
