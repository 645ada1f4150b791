using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The edges that a piece of snow shows. Towards a piece beside it, it has none.</summary>
[Flags]
internal enum SnowEdges
{
    None = 0,
    Top = 1,
    Right = 2,
    Bottom = 4,
    Left = 8,
}

/// <summary>Gives a piece of snow the picture with the right edges.</summary>
internal static class SnowPictures
{
    /// <summary>The value of the <see cref="SnowEdges"/> is the place of their picture.</summary>
    private static readonly string[] Pictures =
    [
        "snow0Layer", "snow1LayerT", "snow1LayerR", "snow2LayerTR",
        "snow1LayerB", "snow2LayerH", "snow2LayerBR", "snow3LayerR",
        "snow1LayerL", "snow2LayerTL", "snow2LayerV", "snow3LayerT",
        "snow2LayerBL", "snow3LayerL", "snow3LayerB", "snow",
    ];

    internal static void Show(SceneObject snow, SnowEdges edges) => SetPicture(snow, Pictures[(int)edges]);

    /// <summary>Shows one more edge. The picture tells which edges there are already.</summary>
    internal static void Add(SceneObject snow, SnowEdges edge)
    {
        var edges = Array.IndexOf(Pictures, snow.Require<BoardSprite>().Sprite);
        if (edges >= 0)
            Show(snow, (SnowEdges)edges | edge);
    }
}
