using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Mystery sweets turn into something good or bad.</summary>
public partial class GamePlay
{
    private static Thing MysteryRow => new(Swapped | InRuns | MatchedAfterSwap | TakenByBlasts | ClearedByTwoBombs)
    {
        Hit = (board, hit) => board.case40(hit.Cell, hit.Candy),
    };

    public void GenerateMysteryObj(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        Dress(Candy, "GamePlay/mysteryObj" + Digits(Candy.Colour()), "Mystery", Vector3.Zero);
        Candy.SetKind(ObjectKind.Mystery);
        setCandyScale(Candy);
    }

    public IEnumerator<Wait> case40(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);
}
