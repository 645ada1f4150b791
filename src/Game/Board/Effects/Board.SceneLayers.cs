namespace Pelloria.Game;

/// <summary>The layers in which pieces and effects are drawn.</summary>
public partial class Board
{
    /// <summary>For what stays bright while the board is dark.</summary>
    internal const int LitLayer = SceneLayers.Lifted;

    internal const int BoardLayer = SceneLayers.Board;

    /// <summary>For what flies or opens above the board.</summary>
    internal const int FlightLayer = SceneLayers.Flight;

    /// <summary>Z of small copies that fly: in front of all that lies on the board.</summary>
    internal const float FlightDepth = -7.5f;
}
