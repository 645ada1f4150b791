using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Numbers of the layers on which objects of the board lie, and which layer covers which, whatever an object's depth.
/// Windows are above all of them: each has a plane of its own, see <see cref="WindowPlanes"/>.
/// </summary>
public static class SceneLayers
{
    /// <summary>For what stays bright above a darkness, such as what a lesson or an aimed power lights up.</summary>
    public const int Lifted = 5;

    public const int Board = 8;

    /// <summary>
    /// For what flies over the board and the panel of moves and goals, and for the darkness, text and button of a
    /// lesson.
    /// </summary>
    public const int Flight = 9;

    /// <summary>Puts <see cref="Lifted"/> and <see cref="Flight"/> above all other layers, whose rank is 0.</summary>
    public static void Arrange()
    {
        // The same rank for both: the darkness of a lesson lies on Flight, and its sorting order alone puts it below
        // all else on the two.
        Stage.Current.LayerRanks[Lifted] = Stage.Current.LayerRanks[Flight] = 1;
    }
}
