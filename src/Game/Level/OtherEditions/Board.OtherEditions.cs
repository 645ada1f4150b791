using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What only other editions of the game ask of the board.</summary>
public partial class Board
{
    private const float BossDelay = 0.5f;

    private static readonly Vector3 UprightBossPlace = new(-225, 85, -690),
        WideBossPlace = new(20, 160, -690);

    /// <summary>Puts the boss to its place beside the board. In this edition BoardLayout does the same.</summary>
    public IEnumerator<Wait> PlaceBoss(SceneObject boss)
    {
        yield return Wait.Seconds(BossDelay);
        boss.LocalPosition = OrientationDetector.IsLandscape ? WideBossPlace : UprightBossPlace;
    }
}
