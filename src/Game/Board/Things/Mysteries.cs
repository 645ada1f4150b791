using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Mysteries are matched like sweets. A matched one opens, and leaves a gift or something bad on its cell, which
/// the level chooses.
/// </summary>
public sealed class Mysteries : ThingOnBoard
{
    private const int PointsForMystery = 350;

    /// <summary>What may come: <see cref="SurpriseGifts"/>, and <see cref="SurpriseCovers"/>.</summary>
    private List<Choice> goodMysterySurprises = [],
        badMysterySurprises = [];

    /// <summary>How likely a mystery leaves a gift, and a cover, in percent.</summary>
    private float goodMysteryChance,
        badMysteryChance;

    internal void Read(LevelDocument level)
    {
        goodMysterySurprises = Choice.Read(level, "posMysterySurprise");
        badMysterySurprises = Choice.Read(level, "negMysterySurprise");
        var good = goodMysterySurprises.Count == 0 ? 0 : level.Text("PosMysteryProb").ToFloatOrDefault(0);
        var bad = badMysterySurprises.Count == 0 ? 0 : level.Text("NegMysteryProb").ToFloatOrDefault(0);
        (goodMysteryChance, badMysteryChance) = CompleteChances(good, bad);
    }

    /// <summary>Makes both chances add up to 100, unless the level has no mysteries.</summary>
    /// <param name="good">0 if no mystery is good; <see cref="Shares.Equal"/> for what the bad ones
    /// leave.</param>
    private static (float Good, float Bad) CompleteChances(float good, float bad)
    {
        var hasBoth = good != 0 && bad != 0;
        if (!hasBoth)
            return (good == 0 ? 0 : 100, bad == 0 ? 0 : 100);

        List<float> chances = [good, bad];
        Shares.Complete(chances);
        // A level may give two numbers with another sum, such as 50 and 30. Both get half of what is missing.
        var half = (100 - chances.Sum()) / 2;
        return (chances[0] + half, chances[1] + half);
    }

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        Dress(piece, "GamePlay/mysteryObj" + Digits(piece.Colour()), "Mystery", Vector3.Zero);
        piece.SetKind(PieceKind.Mystery);
        ResetPieceScale(piece);
    }

    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece)
    {
        AddPoints(PointsForMystery);
        StartClip(BoardClips.Instance.MysteryBreak);
        EffectOver(cell, "Sweet Squeezes_" + Digits(piece.Colour()), 1);
        yield return Wait.Seconds(0.3f);
        if (piece == null || cell.Piece != piece)
            yield break;
        piece.SetKind(PieceKind.Sweet);
        piece.RemovePart("Mystery");
        ShowPicture(piece);

        if (PickIfGood())
            Board.SurpriseGifts.LeaveOneOf(cell, goodMysterySurprises);
        else
            Board.SurpriseCovers.LeaveAfterCreature(cell, badMysterySurprises);
    }

    private bool PickIfGood()
    {
        if (goodMysteryChance == 0)
            return false;
        return badMysteryChance == 0 || Chance.Range(0, 100) < goodMysteryChance;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(Swappable | Matchable | MatchedAfterSwap | TakenByBlasts | ClearedByTwoBombs | KeepsWebsOff)
        {
            Hit = (board, hit) => board.Mysteries.Hit(hit.Cell, hit.Piece),
            Forms =
            [
                new(LevelId.Mysteries, "mysteryObj{c}", at => at.Board.Mysteries.Make(at.Piece, at.Colour))
                {
                    HasColours = true,
                    FixesColour = true,
                    FromTop = [FromTopKind.Several(FromTopId.Mysteries)],
                },
            ],
        };
}
