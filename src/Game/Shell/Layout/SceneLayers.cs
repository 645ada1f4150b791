using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The layers that mean something, and what covers what whatever its depth. Windows are above all of it: each has a
/// plane of its own, see <see cref="ScreenStack"/>.
/// </summary>
public static class SceneLayers
{
    /// <summary>What a lesson shows above its darkness.</summary>
    public const int Lifted = 5;

    public const int Board = 8;

    /// <summary>On its way over the board and the head of the screen.</summary>
    public const int Flight = 9;

    public static void Arrange()
    {
        // Equals: the darkness of a lesson is on the upper one and has a sorting order far below everything else there.
        Stage.Current.LayerRanks[Lifted] = Stage.Current.LayerRanks[Flight] = 1;
    }
}
