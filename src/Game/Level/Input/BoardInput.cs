using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns touches on the board into moves: a swipe swaps two sweets, a tap uses a power or fires a special sweet. While
/// a level is played, it also makes room for an advertising banner.
/// </summary>
public partial class BoardInput : Component
{
    public static BoardInput? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
