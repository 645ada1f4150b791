using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Flowers ripen to cookie dolls, which are collected.</summary>
public partial class GamePlay
{
    private static Thing FlowerRow => new(Sweet)
    {
        Hit = AtOnce((board, hit) => board.ClearFlower(hit)),
    };

    private static Thing CookieDollRow => new(Sweet)
    {
        Hit = AtOnce((board, hit) => board.ClearFlower(hit)),
    };

    /// <param name="objType">1 a bud, 2 an open flower.</param>
    public void GenerateSpObj(SceneObject Candy, int objType) => NotMadeYet();
}
