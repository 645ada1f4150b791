using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Names for the usual anchors. (0, 0) is the lower left corner of the parent, (1, 1) the upper right one; "wide" and
/// "tall" stretch with it, through its middle unless an edge is named.
/// </summary>
internal static class AnchorPresets
{
    private static readonly Dictionary<string, (Vector2 Min, Vector2 Max)> Table = new()
    {
        ["topleft"] = (new(0, 1), new(0, 1)),
        ["top"] = (new(0.5f, 1), new(0.5f, 1)),
        ["topright"] = (new(1, 1), new(1, 1)),
        ["left"] = (new(0, 0.5f), new(0, 0.5f)),
        ["center"] = (new(0.5f, 0.5f), new(0.5f, 0.5f)),
        ["right"] = (new(1, 0.5f), new(1, 0.5f)),
        ["bottomleft"] = (new(0, 0), new(0, 0)),
        ["bottom"] = (new(0.5f, 0), new(0.5f, 0)),
        ["bottomright"] = (new(1, 0), new(1, 0)),
        ["topwide"] = (new(0, 1), new(1, 1)),
        ["wide"] = (new(0, 0.5f), new(1, 0.5f)),
        ["bottomwide"] = (new(0, 0), new(1, 0)),
        ["lefttall"] = (new(0, 0), new(0, 1)),
        ["tall"] = (new(0.5f, 0), new(0.5f, 1)),
        ["righttall"] = (new(1, 0), new(1, 1)),
        ["stretch"] = (new(0, 0), new(1, 1)),
    };

    internal static (Vector2 Min, Vector2 Max)? Find(string word) =>
        Table.TryGetValue(word, out var found) ? found : null;
}
