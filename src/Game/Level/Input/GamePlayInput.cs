using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns touches on the board into swaps, powers and taps.</summary>
public partial class GamePlayInput : Component
{
    public static GamePlayInput? instance;

    /// <summary>Holds the banner back. The screen has a flag of the same name that means another thing.</summary>
    public bool isHelpOnScreen;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }
}
