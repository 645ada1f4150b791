using System.Numerics;

namespace Pelloria.Game;

/// <summary>The score of the level.</summary>
public partial class GamePlay
{
    public void AddScore(int addition, Vector3 pos, string colorId, int count) =>
        levelScore += addition * PowerMultiplier;

    /// <summary>Points that do not count.</summary>
    public void AddOldScore(int addition, Vector3 pos, string colorId, int count)
    {
    }
}
