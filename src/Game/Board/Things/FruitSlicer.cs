/*
 * Turns pieces into pineapples and slicers, and tells when one stands on the other. Both Generate
 * methods dress a given piece, extend its name and set its kind. StandsOnSlicer goes by that kind
 * in the cell below, so a slicer without it would not be recognised.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Slicers cut the pineapples that come to stand on them.</summary>
public partial class GamePlay
{
    private static Thing FruitSlicerRow => new(TakenByBlasts | Stays | Heavy | HoldsIceBags | HoldsCandyBags);

    /// <summary>
    /// The callback for a hit is empty, so being cleared adds nothing to the pineapple count from
    /// here.
    /// </summary>
    private static Thing PineappleRow => new(Swapped | MatchedAfterSwap | NoAnchor | NotInHints)
    {
        Hit = Clears((_, _) => { }),
    };

    public int PineAppleCounter;
    public TextView? pineAppleTxt;
    public List<SceneObject> pineAppleList = [], pineAppleReadyToGet = [];

    public void GeneratePineApple(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/pineApple", "pineApple", Vector3.Zero);
        Candy.Name += ",PineApple";
        Candy.SetKind(ObjectKind.Pineapple);
        pineAppleList.Add(Candy);
        LoadSoundPrefeb("PineAppleSounds");
    }

    public void GenerateFruitSlicer(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/box_pack", "fruitSlicer", Vector3.Zero);
        Candy.Name += ",FruitSlicer";
        Candy.SetKind(ObjectKind.FruitSlicer);
    }

    private IEnumerator<Wait> CollectPineapples()
    {
        yield break;
    }

    /// <summary>
    /// False also if the piece is on no cell, its cell is not playable, or no cell lies below.
    /// </summary>
    private bool StandsOnSlicer(SceneObject pineapple) =>
        returnBlockForCandy(pineapple) is { IsPlayable: true, _DownAdjacentBlock: { } below }
        && HoldsKind(below, ObjectKind.FruitSlicer);
}
