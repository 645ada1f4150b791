using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Painters ("object D") give a line of sweets one colour; object A is matched like a sweet.</summary>
public partial class GamePlay
{
    private static Thing ObjectARow => new(Sweet | NotInHints)
    {
        Hit = Clears((_, _) => { }),
    };

    private static Thing ObjectDRow => new(TakenByBlasts | Stays)
    {
        Hit = AtOnce((board, hit) => board.objectDList.AddOnce(hit.Cell)),
    };

    public void GenerateObjA(SceneObject Candy, int candyNo) => NotMadeYet();

    /// <param name="direction">1 to 4; 0 draws one.</param>
    public void GenerateObjD(SceneObject Candy, int direction) => NotMadeYet();
}
