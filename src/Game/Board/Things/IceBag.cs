using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice bags, also called colour diamonds: they collect their colour, sink cell by cell and leave through an exit.</summary>
public partial class GamePlay
{
    private static Thing ColourDiamondRow => new(Post | Heavy | HoldsIceBags | Shields);

    /// <summary>An ice bag asks for one count after the other. What is used up of them reads "0".</summary>
    public void GenerateColorDiamondCandy(SceneObject Candy, int candyNo, bool fromTop, string counter) => NotMadeYet();
}
