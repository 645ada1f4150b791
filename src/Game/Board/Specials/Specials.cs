using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Turns the object on a cell into a special sweet, such as a stripe or a colour bomb. <see cref="SpecialRule"/> has
/// the table of them, <see cref="SpecialBlasts"/> says what they do.
/// </summary>
public sealed class Specials : PartOfBoard
{
    /// <summary>In place of a colour: one of the level's is drawn.</summary>
    private const int RandomColour = -1;

    /// <summary>In place of a colour: the object keeps its own.</summary>
    private const int SameColour = 0;

    /// <summary>Only the first special of a cascade step is heard.</summary>
    [PerStep]
    private bool isCreationHeard;

    /// <summary>
    /// Turns the object on a cell into a special. Kinds that can never be one stay what they are, though they count in
    /// their match and take the colour.
    /// </summary>
    /// <param name="special">One of <see cref="SpecialType"/>.</param>
    /// <param name="colour">Of the special; also <see cref="SameColour"/> or <see cref="RandomColour"/>.</param>
    /// <param name="isAwaited">The sweets of the match are still on their way.</param>
    internal IEnumerator<Wait> TurnIntoSpecial(
        Cell? cell,
        int special,
        SpecialOrigin origin = SpecialOrigin.Thing,
        int colour = SameColour,
        bool isAwaited = false
    )
    {
        const float timeForSweetsToArrive = 0.2f;
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        // The sweet counts in the colour in which it was matched, so before it gets another one.
        var isOfMatch = origin is SpecialOrigin.SwapMatch or SpecialOrigin.FallMatch;
        if (isOfMatch)
            CollectMatchedSweet(cell);
        GiveColour(piece, colour);
        ResetPieceScale(piece);
        if (Trait.NeverSpecial.Has(piece.Kind()))
            yield break;

        Board.RemoveCountBadge(piece);
        if (isOfMatch)
        {
            Board.Blasts.Forget();
            Board.HitCell(cell, origin == SpecialOrigin.SwapMatch ? HitCause.SwapMatch : HitCause.Match);
        }

        Board.SpecialLooks.RemoveFormer(piece);
        if (isAwaited)
            yield return Wait.Seconds(timeForSweetsToArrive);
        if (piece == null || !SpecialRule.All.TryGetValue(special, out var rule))
            yield break;
        MakeSpecial(rule, new SpecialInMaking(cell, piece, origin));
    }

    private void GiveColour(SceneObject piece, int colour)
    {
        if (colour == SameColour)
            return;
        var given = colour == RandomColour ? Chance.Pick(Board.ColourBag.Colours) : colour;
        ExchangeColour(piece, given, isSpare: false);
    }

    /// <summary>The sweet that becomes the special counts like the others of its match, but it stays.</summary>
    private void CollectMatchedSweet(Cell cell)
    {
        Board.SweetCounts.CountCleared(cell);
        // A copy may have set out for a jar, and the sweet is hidden then.
        if (HoldsKind(cell, PieceKind.Sweet))
            ShowPicture(cell.Piece!);
        Board.SweetCounts.CountLanded(cell);
    }

    private void MakeSpecial(SpecialRule rule, SpecialInMaking made)
    {
        ShowGlitter(rule, made);
        CountForTournament(rule, made);
        PlayCreationSound(rule, made);
        rule.Dress(Board.SpecialDressing, made);
        made.Piece.SetKind(rule.Kind);
        if (made.IsByPlayer)
        {
            Swell(made.Piece);
            // The rarest special does not arrive like any stripe.
            if (rule.Kind == PieceKind.ColourBomb)
                AttachEffect(made.Piece, SpecialLooks.BombBlast, 1);
        }

        if (rule.Points > 0)
            AddPoints(rule.Points);
        if (rule.Glitter != SpecialRule.GlitterTime.None)
            Board.SpecialLooks.LiftForAMoment(made.Piece, withChildren: false);
    }

    private void ShowGlitter(SpecialRule rule, SpecialInMaking made)
    {
        var glitters = rule.Glitter switch
        {
            SpecialRule.GlitterTime.Always => true,
            SpecialRule.GlitterTime.WhenMade => made.IsByPlayer || made.Origin == SpecialOrigin.Closing,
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

    private void PlayCreationSound(SpecialRule rule, SpecialInMaking made)
    {
        if (rule.Sound is null || isCreationHeard || made.Origin == SpecialOrigin.LevelStart)
            return;
        isCreationHeard = true;
        StartClip(rule.Sound(Board));
    }

    /// <summary>The next special that is made is heard.</summary>
    internal void LetNextBeHeard() => isCreationHeard = false;

    /// <summary>The object swells for a moment, to show that it has become something else.</summary>
    internal static void Swell(SceneObject piece) =>
        Tween.PunchScale(piece, new TweenArgs { Scale = new Vector3(0.45f, 0.45f, 0), Time = 0.35f });

    /// <summary>One of the two stripes by chance, for those that no swipe gives a direction.</summary>
    internal static int StripeOfChance() => Chance.Range(SpecialType.StripeUp, SpecialType.StripeSide + 1);
}
