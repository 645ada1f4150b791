using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice-cream machines and the cups that they fill.</summary>
public partial class GamePlay
{
    private static Thing IceCreamCupRow => new(InRuns | Post | HoldsIceBags)
    {
        Hit = Clears((board, hit) => board.CollectIceCream(hit)),
    };

    private static Thing IceCreamFillerRow => new(Post | Heavy | HoldsIceBags);

    public void GenerateIceCream(SceneObject Candy, int candyNo) => NotMadeYet();

    public void GenerateIceCreamFillerCandy(SceneObject Candy) => NotMadeYet();

    private IEnumerator<Wait> FillIceCreams()
    {
        yield break;
    }
}
