using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns touches on the board into swaps, powers and taps.</summary>
public partial class BoardInput : Component
{
    public static BoardInput? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }
}
