using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Water drops, and the trays that take them.</summary>
public partial class GamePlay
{
    private static Thing WaterDropRow => new(Sweet | TakenByBomb | Counted)
    {
        Hit = AtOnce((board, hit) => board.ClearWaterDrop(hit)),
    };

    public void GenerateWaterDrop(SceneObject Candy) => NotMadeYet();

    /// <summary>Water drops among the matched cells fly to a tray; those that find none stay.</summary>
    public IEnumerator<Wait> DropProcess()
    {
        yield break;
    }
}
