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

    /// <summary>In place of a colour: the object keeps its own.</summary>
    private const int SameColour = 0;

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
    /// <param name="Shape">That of the match (<see cref="SpecialType"/>).</param>
    private sealed record SpecialInMaking(Cell Cell, SceneObject Piece, SpecialOrigin Origin, string Shape)
    {
        /// <summary>The player's move or power makes it.</summary>
        internal bool IsByPlayer => Origin is SpecialOrigin.SwapMatch or SpecialOrigin.Move;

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
    /// <param name="colour">Of the special; also <see cref="SameColour"/> or <see cref="RandomColour"/>.</param>
    /// <param name="shape">Gives the rocket square its box.</param>
    /// <param name="isAwaited">The sweets of the match are still on their way.</param>
    internal IEnumerator<Wait> TurnIntoSpecial(
        Cell? cell,
        int special,
        SpecialOrigin origin = SpecialOrigin.Thing,
        int colour = SameColour,
        string shape = SpecialType.Line,
        bool isAwaited = false
    )
    {
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        var isOfMatch = origin is SpecialOrigin.SwapMatch or SpecialOrigin.FallMatch;
        if (isOfMatch)
            CollectMatchedSweet(cell);
        if (colour == RandomColour)
            colour = Chance.Pick(Board.ColourBag.Colours);
        if (colour != SameColour)
            ExchangeColour(piece, colour, isSpare: false);
        ResetPieceScale(piece);
        if (Trait.NeverSpecial.Has(piece.Kind()))
            yield break;

        Board.RemoveCountBadge(piece);
        if (isOfMatch)
        {
            Board.Blasts.Forget();
            Board.HitCell(cell, hitsNeighbours: true, fromMatch: true, bySwipe: origin == SpecialOrigin.SwapMatch);
        }

        DropFormerPart(piece);
        if (isAwaited)
            yield return Wait.Seconds(0.2f);
        if (piece == null || !SpecialRules.TryGetValue(special, out var rule))
            yield break;
        MakeSpecial(rule, new SpecialInMaking(cell, piece, origin, shape));
    }

    /// <summary>The sweet that becomes the special counts like the others of its match, but it stays.</summary>
    private void CollectMatchedSweet(Cell cell)
    {
        Board.Sweets.CountCleared(cell, increase: true);
        // A copy may have set out for a jar, and the sweet is hidden then.
        if (HoldsKind(cell, PieceKind.Sweet))
            ShowPicture(cell.Piece!);
        Board.Sweets.CountLanded(cell);
    }

    private void MakeSpecial(SpecialRule rule, SpecialInMaking made)
    {
        ShowGlitter(rule, made);
        CountForTournament(rule, made);
        if (rule.Sound is not null && !isCreationHeard && made.Origin != SpecialOrigin.LevelStart)
        {
            isCreationHeard = true;
            StartClip(rule.Sound(Board));
        }

        rule.Look(Board, made);
        made.Piece.SetKind(rule.Kind);
        if (made.IsByPlayer)
        {
            Swell(made.Piece);
            // The rarest special does not arrive like any stripe.
            if (rule.Kind == PieceKind.ColourBomb)
                AttachEffect(made.Piece, BombBlast, 1);
        }

        if (rule.Points > 0)
            AddPoints(rule.Points);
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

    private void ShowGlitter(SpecialRule rule, SpecialInMaking made)
    {
        var glitters = rule.Glitter switch
        {
            Glitter.Always => true,
            Glitter.WhenMade => made.IsByPlayer || made.Origin == SpecialOrigin.Closing,
            _ => false,
        };
        if (glitters)
            AttachEffect(made.Piece, Board.PositiveAreas.HasCell(made.Cell) ? "positive-power" : "power_generate", 1);
    }

    /// <summary>
    /// Specials of the player's own matches count in the tournament for blasts. In an area that makes specials by
    /// itself, only colour bombs do.
    /// </summary>
    private void CountForTournament(SpecialRule rule, SpecialInMaking made)
    {
        var isEarned = !Board.PositiveAreas.HasCell(made.Cell) || rule.Kind == PieceKind.ColourBomb;
        if (isEarned && rule.Blasts > 0 && made.Origin == SpecialOrigin.SwapMatch)
            Board.EventCounts.CountForBlastTournament(rule.Blasts, made.Cell);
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
