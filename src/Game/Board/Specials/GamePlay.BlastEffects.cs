using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What blasts show and sound like.</summary>
public partial class GamePlay
{
    public void powerBlastSounds(bool isStripe, int powerType)
    {
    }

    /// <summary>The end of a colour bomb's trail at its target.</summary>
    public IEnumerator<Wait> butterEndAnim(SceneObject t, string id, BlockManager b, bool isWithPower, string powerType)
    {
        yield break;
    }
}
