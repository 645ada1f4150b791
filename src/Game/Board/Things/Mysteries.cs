using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Mysteries are matched like sweets. One that is cleared opens, and leaves a gift or something bad on its cell. The
/// level says which may come.
/// </summary>
public sealed class Mysteries : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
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
        var good = goodMysterySurprises.Count == 0 ? 0 : level.GetText("PosMysteryProb").ToFloatOrDefault(0);
        var bad = badMysterySurprises.Count == 0 ? 0 : level.GetText("NegMysteryProb").ToFloatOrDefault(0);
        (goodMysteryChance, badMysteryChance) = CompleteChances(good, bad);
    }

    /// <summary>
    /// Makes both chances add up to 100. A level may leave one of them open (<see cref="Shares.Open"/>), or give two
    /// numbers with another sum: 50 and 30 become 60 and 40. A chance of 0 stays 0, and the other one is 100 then. One
    /// that falls below 0, as with 5 and 200, never comes.
    /// </summary>
    private static (float Good, float Bad) CompleteChances(float good, float bad)
    {
        if (good == 0 || bad == 0)
            return (good == 0 ? 0 : 100, bad == 0 ? 0 : 100);

        List<float> chances = [good, bad];
        Shares.Complete(chances);
        var halfOfMissing = (100 - chances.Sum()) / 2;
        return (chances[0] + halfOfMissing, chances[1] + halfOfMissing);
    }

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        ReplacePicture(piece, "GamePlay/mysteryObj" + FormatNumber(piece.Colour()), "Mystery", Vector3.Zero);
        piece.SetKind(PieceKind.Mystery);
        ResetPieceScale(piece);
    }

    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece)
    {
        const float timeToOpen = 0.3f;
        AddPoints(PointsForMystery);
        PlaySound(BoardClips.Instance.MysteryBreak);
        SpawnEffectOver(cell, "Sweet Squeezes_" + FormatNumber(piece.Colour()), 1);
        yield return Wait.Seconds(timeToOpen);
        if (piece == null || cell.Piece != piece)
            yield break;
        piece.SetKind(PieceKind.Sweet);
        piece.RemovePart("Mystery");
        ShowPicture(piece);

        if (ShouldBeGood())
            Board.SurpriseGifts.PlaceRandom(cell, goodMysterySurprises);
        else
            Board.SurpriseCovers.LeaveAfterBugOrMystery(cell, badMysterySurprises);
    }

    private bool ShouldBeGood()
    {
        if (goodMysteryChance == 0)
            return false;
        if (badMysteryChance == 0)
            return true;
        return Chance.Range(0, 100) < goodMysteryChance;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(Swappable | Matchable | MatchedAfterSwap | ClearedByBlasts | ClearedByTwoBombs | BlocksWebs)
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
