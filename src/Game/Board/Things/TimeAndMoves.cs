using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Sweets that carry a bomb, seconds or moves.</summary>
public partial class GamePlay
{
    private static Thing TimerBombRow => new(Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.ClearTimerBomb(hit)),
    };

    private static Thing ExtraTimeRow => new(Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.ClearExtraTime(hit)),
    };

    private static Thing ExtraMovesRow => new(Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.ClearExtraMoves(hit)),
    };

    /// <param name="moves">What it gives; empty or -1 is what the level says.</param>
    public void GenerateMovesAddCandy(SceneObject Candy, string moves) => NotMadeYet();

    /// <summary>A sweet with a fuse. No level places one.</summary>
    public void GenerateBomb(SceneObject Candy) => NotMadeYet();

    /// <summary>Timer bombs count the moves down.</summary>
    private void CheckForBomb()
    {
    }
}
