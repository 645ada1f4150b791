using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Frogs, and the rocks they jump between.</summary>
public partial class GamePlay
{
    private static Thing RockRow => new(HoldsIceBags | Shields);

    private static Thing FrogRow => new(HoldsIceBags);

    public bool frogJumpCalled, frogfaceanimationcalled = true;
    public List<s_frogAnimation> FrogObjects = [];

    /// <summary>Moves between two steps of the frogs; -1 is every move.</summary>
    public int rockInterval;

    public void GenerateRock(SceneObject Candy) => NotMadeYet();

    /// <summary>A frog on its spring, which jumps in one of eight directions.</summary>
    public void GenerateSpecialRock(SceneObject Candy) => NotMadeYet();

    private IEnumerator<Wait> MoveRock()
    {
        yield break;
    }
}
