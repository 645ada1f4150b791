using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says which of the maker's other games an icon stands for, and where a tap on it leads. Templates use it for a few
/// games that they name themselves; all others come from lists.
/// </summary>
public sealed class GameIcon : Component
{
    [Names(NameOf.Nothing)]
    public string GameName { get; set; } = "";

    [Names(NameOf.Picture)]
    public string Banner { get; set; } = "";

    /// <summary>The game's package in the store.</summary>
    [Names(NameOf.Nothing)]
    public string PackageName { get; set; } = "";
}
