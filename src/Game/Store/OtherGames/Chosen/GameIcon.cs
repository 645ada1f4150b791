using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A game that a screen names by itself, without any list from outside. It stands on the game's icon.</summary>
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
