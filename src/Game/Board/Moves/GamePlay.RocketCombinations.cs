namespace Pelloria.Game;

/// <summary>A rocket square swapped with another special: it fires rockets that carry the partner's power.</summary>
public partial class GamePlay
{
    // What the rockets do where they strike.
    internal const int MakeStripes = 1, MakeWrappers = 3, HitFive = 5, MakeWrapperPluses = 12;
}
