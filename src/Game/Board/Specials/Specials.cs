using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Turns what stands on a cell into a special. How each of them looks is in Specials.Looks.cs.</summary>
public sealed partial class Specials : PartOfBoard
{
    private const int RandomColour = -1;

    [PerStep]
    private bool powerGenerated;

    private enum Glitter
    {
        None,
        WhenMade,
        Always,
    }

    /// <param name="Look">Changes the object; its kind is set afterwards.</param>
    /// <param name="Blasts">What it counts in the tournament for blasts.</param>
    private sealed record SpecialRule(int Kind, Action<GamePlay, SpecialInMaking> Look, Glitter Glitter = Glitter.WhenMade,
        int Points = 0, float Blasts = 0, Func<GamePlay, string?>? Sound = null);

    /// <param name="ByMove">It comes from the player's move.</param>
    /// <param name="ByMatch">The match of this very cell made it.</param>
    private sealed record SpecialInMaking(BlockManager Cell, SceneObject Candy, bool ByMove, bool ByMatch, bool InClosing,
        bool AtStart, string Shape)
    {
        internal bool IsGhost { get; } = Candy.IsKind(ObjectKind.Ghost);
    }

    /// <summary>By <see cref="Game.PowerType"/>.</summary>
    private static readonly Dictionary<int, SpecialRule> SpecialRules = new()
    {
        [PowerType.StripeUp] = new(ObjectKind.StripeUp, (board, made) => board.Specials.DressStripe(made, "_Stripe_Up", "goodies-stripe-v"),
            Points: 150, Blasts: 1, Sound: _ => GamePlaySounds.instance.StripePowerGenerateClip),
        [PowerType.StripeSide] = new(ObjectKind.StripeSide, (board, made) => board.Specials.DressStripe(made, "_Stripe_Side", "goodies-stripe-h"),
            Points: 150, Blasts: 1, Sound: _ => GamePlaySounds.instance.StripePowerGenerateClip),
        [PowerType.Wrapper] = new(ObjectKind.Wrapper, (board, made) => board.Specials.DressWrapper(made),
            Points: 300, Blasts: 2, Sound: _ => GamePlaySounds.instance.WrapperPowerGenerateClip),
        [PowerType.ColourBomb] = new(ObjectKind.ColourBomb, (board, made) => board.Specials.DressColourBomb(made), Glitter.Always,
            Points: 500, Blasts: 2.5f, Sound: _ => GamePlaySounds.instance.ChocolatePowerGenerateClip),
        [PowerType.RocketSquare] = new(ObjectKind.RocketSquare,
            (board, made) => board.Specials.GenerateMoveFishObj(made.Candy, made.Candy.Colour(), made.Shape == PowerType.RocketBox),
            Blasts: 1.5f, Sound: _ => GamePlaySounds.instance.WrapperPowerGenerateClip),
        [PowerType.Plus] = new(ObjectKind.Plus, (_, made) => SetPicture(made.Candy, "plus-power"),
            Sound: _ => GamePlaySounds.instance.WrapperPowerGenerateClip),
        [PowerType.FreezeBlast] = new(ObjectKind.FreezeBlast, (_, made) => Mark(made.Candy, "freez-blast", ",FreezeBlast"),
            Sound: _ => GamePlaySounds.instance.WrapperPowerGenerateClip),
        [PowerType.Special] = new(ObjectKind.Special, (_, made) => Mark(made.Candy, "SpecialCandy", ",Special"), Glitter.None),
        [PowerType.ExtraTime] = new(ObjectKind.ExtraTime, (board, made) => board.Specials.DressExtraTime(made.Candy), Glitter.None),
        [PowerType.ExtraMoves] = new(ObjectKind.ExtraMoves, (board, made) => board.Specials.DressExtraMoves(made.Candy, board.TimesAndMoves.extraMove), Glitter.None),
        [PowerType.WrapperPlus] = new(ObjectKind.WrapperPlus, (board, made) => board.Specials.GeneratePlusPower(made.Candy),
            Sound: board => board.BoardSounds.getSound("PlusGenSounds", "plus_power_generates")),
    };

    /// <summary>The object keeps its kind until the waits are over.</summary>
    /// <param name="downgrade">A match made it: the candy counts as collected and the cell is hit.</param>
    /// <param name="generatedByMove">The player's move made it.</param>
    /// <param name="instantBlast">A wrapper comes one frame later.</param>
    /// <param name="candyNo">0 keeps the colour, -1 draws one of the level.</param>
    /// <param name="wrapperShape">Gives the rocket square its box.</param>
    /// <param name="isFromSugercrush">The closing sequence of a won level made it.</param>
    /// <param name="isFromAnim">The candies of the match are still on their way.</param>
    internal IEnumerator<Wait> AddPowerEffectToCandy(BlockManager? Block, int PowerType, bool downgrade = false,
        bool generatedByMove = false, bool onFireEffect = false, bool instantBlast = false, int candyNo = 0, string wrapperShape = Game.PowerType.Line,
        bool isFromSugercrush = false, bool isFromAnim = false, bool isFromLevelStart = false)
    {
        if (Block is null || Block._Candy == null) yield break;
        var candy = Block._Candy;
        if (downgrade)
        {
            Board.Sweets.UpdateCandyCounter(Block, true);
            // A copy may have set out for a jar. The sweet itself stays, to become the special.
            if (candy.IsKind(ObjectKind.Candy)) ShowPicture(candy);
            Board.Sweets.UpdateNewCandyCounter(Block);
        }

        if (candyNo == RandomColour) candyNo = Chance.Pick(Board.ColourBag.ColorComb);
        if (candyNo != 0) changeCandyColor(candy, candyNo, false);
        setCandyScale(candy);
        if (Trait.NeverSpecial.Has(candy.Kind())) yield break;

        Board.disableBadge(candy);
        if (downgrade)
        {
            Board.Blasts.Forget();
            Board.DowngradeBlockEnergy(Block, checkForAdjacent: true, fromSwap: true, generatedByMove);
        }

        DropFormerPart(candy);
        if (isFromAnim) yield return Wait.Seconds(0.2f);
        if (instantBlast && PowerType == Game.PowerType.Wrapper) yield return Wait.Frame;
        if (candy == null || !SpecialRules.TryGetValue(PowerType, out var rule)) yield break;
        MakeSpecial(rule, new SpecialInMaking(
            Block, candy, generatedByMove, downgrade, isFromSugercrush, isFromLevelStart, wrapperShape));
    }

    private void MakeSpecial(SpecialRule rule, SpecialInMaking made)
    {
        ShowCreation(rule, made);
        if (rule.Sound is not null && !powerGenerated && !made.AtStart)
        {
            powerGenerated = true;
            StartClip(rule.Sound(Board));
        }

        rule.Look(Board, made);
        made.Candy.SetKind(rule.Kind);
        if (made is { ByMove: true, AtStart: false })
        {
            Swell(made.Candy);
            // The rarest special does not arrive like any stripe.
            if (rule.Kind == ObjectKind.ColourBomb) AttachEffect(made.Candy, Specials.BombBlast, 1);
        }

        if (rule.Points > 0) AddPoints(rule.Points);
        if (rule.Kind == ObjectKind.WrapperPlus) MatchFinder.ForgetSquare();
        if (rule.Glitter == Glitter.None) return;

        // It stands out of the darkness until the blast beside it is over.
        made.Candy.SetLayer(AboveDarkness, withChildren: false);
        StartRoutine(Board.resetLayer(made.Candy, false));
    }

    /// <summary>The whole board turns dark: what was just made would shine alone.</summary>
    internal void StandInTheDark()
    {
        foreach (var cell in Grid)
        {
            if (cell._Candy == null) continue;
            foreach (var part in cell._Candy.SelfAndBelow())
                if (part.Layer == AboveDarkness) part.Layer = BoardLayer;
        }
    }

    /// <summary>Shows that it has become something else.</summary>
    internal static void Swell(SceneObject candy) =>
        Tween.PunchScale(candy, new TweenArgs { Scale = new Vector3(0.45f, 0.45f, 0), Time = 0.35f });

    private void ShowCreation(SpecialRule rule, SpecialInMaking made)
    {
        var isInArea = Board.PositiveAreas.HasCell(made.Cell);
        var isSeen = rule.Glitter == Glitter.Always
            || (rule.Glitter == Glitter.WhenMade && ((made.ByMove && !made.AtStart) || made.InClosing));
        if (isSeen) AttachEffect(made.Candy, isInArea ? "positive-power" : "power_generate", 1);
        if (!isInArea || rule.Kind == ObjectKind.ColourBomb) CountMadeSpecial(rule.Blasts, made);
    }

    /// <summary>Specials of the player's matches count in the tournament for blasts.</summary>
    private void CountMadeSpecial(float blasts, SpecialInMaking made)
    {
        if (blasts == 0 || !made.ByMove || !made.ByMatch || (made.AtStart && !made.InClosing)) return;
        Board.EventCounts.CountForBlastTournament(blasts, made.Cell);
    }

    /// <summary>Parts that stood for what the object was: a number, or a look of its own.</summary>
    private void DropFormerPart(SceneObject candy)
    {
        var hasNumber = candy.Kind() is ObjectKind.TimerBomb or ObjectKind.ExtraTime or ObjectKind.ExtraMoves;
        foreach (var part in candy.Children)
        {
            var isNumber = Board.TimesAndMoves.RemoveFuse(part) || (hasNumber && part.Name is ShownNumber or NumberGround);
            if (isNumber || LookEndings.Any(part.Name.EndsWith)) Destroy(part);
        }
    }

    /// <summary>The next special that is made is heard.</summary>
    internal void trophySoundEnabel() => powerGenerated = false;

    /// <summary>Nobody has swiped, so no axis is the natural one.</summary>
    internal static int StripeOfChance() => Chance.Range(PowerType.StripeUp, PowerType.StripeSide + 1);
}
