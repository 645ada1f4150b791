using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Mystery sweets turn into something good or bad.</summary>
public sealed class Mysteries : ThingOnBoard
{
    internal static Thing Row => new(Swappable | Matchable | MatchedAfterSwap | TakenByBlasts | ClearedByTwoBombs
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
        if (_Candy == null || b._Candy != _Candy) yield break;
        _Candy.SetKind(ObjectKind.Candy);
        _Candy.RemovePart("Mystery");
        ShowOwnPicture(_Candy, true);
        Board.Surprises.generateAsPerPro(b, "4");
    }
}
