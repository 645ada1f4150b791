/*
 * Makes mystery sweets, opens them when they are hit, and reads from the level how likely a good
 * or a bad outcome is. ReadMysteries fills the lists and chances in Board.Surprises, which
 * generateAsPerPro is called on once case40 has turned the mystery back into a plain candy.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Mystery sweets turn into something good or bad.</summary>
public sealed class Mysteries : ThingOnBoard
{
    internal static Thing MysteryRow => new(Swapped | InRuns | MatchedAfterSwap | TakenByBlasts | ClearedByTwoBombs
        | KeepsWebsOff)
    {
        Hit = (board, hit) => board.Mysteries.case40(hit.Cell, hit.Candy),
        Forms =
        [
            new(LevelId.Mysteries, "mysteryObj{c}", at => at.Board.Mysteries.GenerateMysteryObj(at.Candy, at.Colour))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.Often(FromTopId.Mysteries)],
            },
        ],
    };

    private void GenerateMysteryObj(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        // Needs the new colour, which is read back from the sweet to choose the picture, so
        // Recolour has to run first.
        Dress(Candy, "GamePlay/mysteryObj" + Digits(Candy.Colour()), "Mystery", Vector3.Zero);
        Candy.SetKind(ObjectKind.Mystery);
        setCandyScale(Candy);
    }

    /// <summary>It opens, and something good or bad lies there.</summary>
    private IEnumerator<Wait> case40(BlockManager b, SceneObject _Candy)
    {
        AddPoints(350, b);
        StartClip(GamePlaySounds.instance.mysteryObjBreak);
        EffectOver(b, "Sweet Squeezes_" + Digits(_Candy.Colour()), 1);
        yield return Wait.Seconds(0.3f);
        // During the wait the sweet may have been destroyed or another may have taken its cell.
        // Nothing is opened then, but the points stay.
        if (_Candy == null || b._Candy != _Candy) yield break;
        _Candy.SetKind(ObjectKind.Candy);
        _Candy.RemovePart("Mystery");
        ShowOwnPicture(_Candy, true);
        Board.Surprises.generateAsPerPro(b, "4");
    }
}

/// <summary>What levels say of it.</summary>
public partial class LevelReader
{
    private void ReadMysteries()
    {
        // If ReadChances returns false, the chance is 0 whatever the level's percentage says, and
        // SplitMystery gives the other side all 100.
        var good = ReadChances("posMysterySurprise", ref Board.Surprises.posMysterySurprise, ref Board.Surprises.posMysterySurpriseProb)
            ? document.Text("PosMysteryProb").TryParseFloat(0)
            : 0;
        var bad = ReadChances("negMysterySurprise", ref Board.Surprises.negMysterySurprise, ref Board.Surprises.negMysterySurpriseProb)
            ? document.Text("NegMysteryProb").TryParseFloat(0)
            : 0;
        (Board.Surprises.posMysteryProb, Board.Surprises.negMysteryProb) = SplitMystery(good, bad);
    }

    /// <summary>The chances that a mystery turns out well or badly, so that they add up to 100.</summary>
    public static (float Good, float Bad) SplitMystery(float good, float bad)
    {
        const float open = LevelDocument.EqualShare;
        if (good == 0 && bad == 0) return (0, 0);
        if (good == 0) return (0, 100);
        if (bad == 0) return (100, 0);
        // An open chance counts as 0 here, so the rest is what the given numbers leave of 100: 20
        // for 50 and 30, 70 for open and 30.
        var rest = 100 - (good == open ? 0 : good) - (bad == open ? 0 : bad);
        if (rest == 0) return (good, bad);
        // Both are open. This has to come before the tests for a single open one, which would
        // return the marker itself as the bad chance.
        if (rest == 100) return (50, 50);
        if (good == open) return (rest, bad);
        // Two given numbers share the rest equally: 50 and 30 become 60 and 40. A sum above 100
        // makes the rest negative and lowers both.
        return bad == open ? (good, rest) : (good + rest / 2, bad + rest / 2);
    }
}
